// Reads categories and devices from static data or from the response of a data source.
import { isRecord } from '@/common/json'
import { valueAtPath } from '../../core/valueAtPath'
import { textIfSet } from '../../shared/box/boxStyles'
import type { Choice } from '../../shared/choices/chipLook'
import { STATIC_KEYS, type DeviceKeys, type DeviceOptions } from './deviceOptions'

export const OVERDUE_CATEGORY = '超期设备'

export interface Device {
  /**
   * The device's `equipmentId` from the server, or its position if the server sends no id. A device can be in
   * several categories, and has the same `equipmentId` in all of them.
   */
  id: string
  name: string
  code: string
  dueDate: string
  dateColor?: string
  isOverdue: boolean
  /** The device as the data source returned it. Links receive this object. */
  entry: Record<string, unknown>
}

export interface Category {
  label: string
  devices: Device[]
}

/**
 * Returns true if the device has an id from the server. Otherwise its id is only its position in the list.
 * After a reload, another device may have this position.
 */
export const hasServerId = ({ entry }: Device) => textIfSet(entry.equipmentId) !== undefined

const recordsIn = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : [])
const textOf = (value: unknown) => textIfSet(value) ?? ''

/** Removes repeated devices. Each device keeps its first position. */
export function distinct(devices: Device[]): Device[] {
  const seen = new Set<string>()
  return devices.filter(({ id }) => !seen.has(id) && seen.add(id))
}

export const distinctDevicesOf = (categories: Category[]): Device[] =>
  distinct(categories.flatMap(({ devices }) => devices))

export function readCategories(list: unknown, keys: DeviceKeys = STATIC_KEYS): Category[] {
  return recordsIn(list).map((category, at) => ({
    label: textOf(category[keys.categoryName]),
    devices: distinct(
      recordsIn(category[keys.childrenKey]).map((entry, index) => ({
        // Each device without an id from the server gets its own id here. Otherwise all these devices would
        // be selected together.
        id: textIfSet(entry.equipmentId) ?? `#${at}.${index}`,
        name: textOf(entry[keys.name]),
        code: textOf(entry[keys.code]),
        dueDate: textOf(entry[keys.dueDate]),
        dateColor: textIfSet(entry[keys.dateColor]),
        isOverdue: entry.warningStatus === '2',
        entry,
      })),
    ),
  }))
}

export function categoriesInResponse(answer: unknown, options: DeviceOptions): Category[] {
  const bound = Object.entries(STATIC_KEYS).map(([key, usual]) => [
    key,
    options[key as keyof DeviceKeys]?.model || usual,
  ])
  return readCategories(
    valueAtPath(answer, options.dataSourceKey ?? ''),
    Object.fromEntries(bound) as DeviceKeys,
  )
}

/**
 * Adds a new first category, which contains all overdue devices. Also adds the number of devices to the label
 * of each category.
 */
export function addOverdueCategoryAndCounts(categories: Category[]): Category[] {
  if (!categories.length) return []
  const overdue = {
    label: OVERDUE_CATEGORY,
    devices: distinctDevicesOf(categories).filter(({ isOverdue }) => isOverdue),
  }
  return [overdue, ...categories].map(({ label, devices }) => ({
    label: `${label}(${devices.length})`,
    devices,
  }))
}

export function categoryChoices(answer: unknown, { categoryConfig = {} }: DeviceOptions): Choice[] {
  const { dataSourceKey = '', labelKey = '', valueKey = '' } = categoryConfig
  return recordsIn(valueAtPath(answer, dataSourceKey)).map((item) => ({
    label: textOf(item[labelKey]),
    value: item[valueKey] ?? '',
  }))
}

export const searchDevices = (devices: Device[], text: string): Device[] =>
  devices.filter(({ name, code }) => name.includes(text) || code.includes(text))
