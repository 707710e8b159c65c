import { shallowRef, watch } from 'vue'
import { readJsonRecord } from '@/common/json'
import { provideStorage } from '../../bridge/provideStorage'

// As the overlay of a page from the file system, the phone is a third party itself.
provideStorage()

/** A record that survives a reload and is the same in every tab. Change it by replacing it. */
export function storedRecord<T extends object>(name: string, defaults: T) {
  const key = `simulator.${name}`
  const read = () => ({ ...defaults, ...readJsonRecord<T>(localStorage.getItem(key)) })
  const record = shallowRef<T>(read())
  watch(record, () => localStorage.setItem(key, JSON.stringify(record.value)), { flush: 'sync' })
  window.addEventListener('storage', (event) => {
    if (event.key === key) record.value = read()
  })
  return record
}
