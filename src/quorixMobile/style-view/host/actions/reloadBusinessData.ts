import { getBusinessByCommand } from '@/quorixMobile/foundation/api/businessApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { Host } from '../hostContext'
import type { ButtonClick, OnReread } from '../rules/payloads'

/** A button on a record, with the host whose page shows it. */
export interface Click extends ButtonClick {
  host: Host
  onReread?: OnReread
}

/** Reads the record again and writes its values into the very record that the widget handed over. */
export async function reloadBusinessData(click: Click, command = click.command ?? '') {
  const { data: record, instantRoute, host } = click
  if (!record.id) return
  const { data } = await getBusinessByCommand(instantRoute || ANY_ROUTE, record.id, command)
  if (!data) return
  // The title is made of the values, and is what most lists show.
  const {
    businessData,
    showData,
    businessStatus,
    businessStatusName,
    keywordValue = record.keywordValue,
  } = data
  host.takeReread(record, { businessData, showData, businessStatus, businessStatusName, keywordValue })
  click.onReread?.(record)
}
