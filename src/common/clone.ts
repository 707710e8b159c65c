import { isRecord } from './json'

/**
 * Returns a deep copy of stored data. Unlike `structuredClone`, it can copy reactive objects. Unlike a copy
 * through JSON, it keeps keys whose value is undefined.
 */
export function clone<T>(value: T): T {
  if (Array.isArray(value)) return value.map(clone) as T
  if (!isRecord(value) || Object.getPrototypeOf(value) !== Object.prototype) return value
  const copy: Record<string, unknown> = { ...value }
  for (const key in copy) if (typeof copy[key] === 'object') copy[key] = clone(copy[key])
  return copy as T
}

/**
 * Returns whether two values have the same content. Their JSON texts are compared, so records with the same
 * fields in another order count as different.
 */
export const hasSameJson = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
