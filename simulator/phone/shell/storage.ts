import { sampleStorage } from '../../data/addressBook'
import { createStoredRef } from './stored'

const values = createStoredRef<Record<string, unknown>>('storage', {})

/** The key-value store of the native app, which all pages share. */
export const storage = {
  get: (key: string) => (Object.hasOwn(values.value, key) ? values.value[key] : sampleStorage[key]?.()),
  set: (key: string, value: unknown) => void (values.value = { ...values.value, [key]: value }),
  remove: (key: string) => storage.set(key, undefined),
  all: () => values.value,
  clear: () => void (values.value = {}),
}
