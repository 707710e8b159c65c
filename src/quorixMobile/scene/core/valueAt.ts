// A member deep inside a record, by its path: "option.series.0.barWidth". Nothing changes in place.
import { isRecord } from '@/common/json'

const isIndex = (key: string) => /^\d+$/.test(key)

/** Nothing where a record is missing on the way. */
export const valueAt = (record: object, path: string) =>
  path
    .split('.')
    .reduce<unknown>(
      (held, key) => (isRecord(held) || Array.isArray(held) ? Reflect.get(held, key) : undefined),
      record,
    )

function write(held: unknown, [key, ...rest]: string[], value: unknown): unknown {
  if (key === undefined) return value
  if (!isIndex(key)) {
    const record = isRecord(held) ? held : {}
    return { ...record, [key]: write(record[key], rest, value) }
  }
  const list: unknown[] = Array.isArray(held) ? [...held] : []
  list[Number(key)] = write(list[Number(key)], rest, value)
  return list
}

/** Records that are missing on the way are made. */
export const withValueAt = <Whole extends object>(record: Whole, path: string, value: unknown) =>
  write(record, path.split('.'), value) as Whole
