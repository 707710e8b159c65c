// Checks the newest values of a record before one of its buttons runs.
import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { getBusinessByCommand } from '@/quorixMobile/foundation/api/businessApi'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { buttonRuleCheck, isForSomeRecordsOnly } from '../../shared/buttons/recordButtons'
import { recordLoadCommand, type Click } from './reloadBusinessData'

const LONGEST_WAIT_MS = 5000

/** Loads the newest values of the record. Returns undefined if there is no response within five seconds. */
async function loadNewest(click: Click) {
  const { data: record, instantRoute } = click
  const request = () =>
    getBusinessByCommand(instantRoute || ANY_ROUTE, record.id, recordLoadCommand(click)).catch(logUnlessShown)
  const timeout = new Promise<void>((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))
  return (await whileLoading(() => Promise.race([request(), timeout])))?.data
}

/**
 * Returns false if a colleague has changed the record so that it no longer has the clicked button. Otherwise the user could
 * repeat what the colleague has already done, for example confirm a delivery. If the newest values cannot be loaded, the
 * user can go on.
 */
export async function isStillAllowed(click: Click): Promise<boolean> {
  const { buttonInfo: button, data: record } = click
  // A script may run a button whose condition the record does not meet. In this case, there is nothing to check.
  const canLoseButton = isForSomeRecordsOnly(button) && buttonRuleCheck(button, record)
  // A record without a menu id comes from a data source. The record on the server may have other fields, so the button's
  // condition cannot be checked with it.
  const isFromMenu = record.menuId && record.id
  const newest = canLoseButton && isFromMenu ? await loadNewest(click) : undefined
  if (!newest) return true
  // The response may lack fields that only the list contains, for example if a data source has calculated them.
  const businessData = JSON.stringify({ ...storedValues(record), ...storedValues(newest) })
  return buttonRuleCheck(button, { ...record, ...newest, businessData })
}
