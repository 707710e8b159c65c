import { isRecord } from './json'

/** A deep copy of stored data. Unlike the built-in ways it reads reactive objects and keeps keys without a value. */
export function clone<T>(value: T): T {
  if (Array.isArray(value)) return value.map(clone) as T
  if (!isRecord(value) || Object.getPrototypeOf(value) !== Object.prototype) return value
  const copy: Record<string, unknown> = { ...value }
  for (const key in copy) if (typeof copy[key] === 'object') copy[key] = clone(copy[key])
  return copy as T
}

export const hasSameContent = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
