import { shallowRef, watch } from 'vue'
import { readJsonRecord } from '@/common/json'
import { replaceBlockedStorage } from '../../bridge/replaceBlockedStorage'

// Replaces the browser's storage if the browser blocks it. This can happen if the phone is an overlay on a
// page from the file system, because the browser then treats the phone as a page of another site.
replaceBlockedStorage()

/**
 * Creates a ref whose value is saved in the browser. The value survives a reload and is the same in all tabs.
 * To change the value, assign a new object.
 */
export function createStoredRef<T extends object>(name: string, defaults: T) {
  const key = `simulator.${name}`
  const read = () => ({ ...defaults, ...readJsonRecord<T>(localStorage.getItem(key)) })
  const record = shallowRef<T>(read())
  watch(record, () => localStorage.setItem(key, JSON.stringify(record.value)), { flush: 'sync' })
  window.addEventListener('storage', (event) => {
    if (event.key === key) record.value = read()
  })
  return record
}
