import { VARovaru } from '../bridge/VARovaru'
import { isRecord, readJsonList, withoutUnset } from '../json'
import type { OrganizationPickRequest, PickedContact } from '../types/native'

const isContact = (entry: unknown): entry is PickedContact => isRecord(entry) && Boolean(entry.id)

/**
 * Opens the native app's picker of people or organisations. `onPicked` gets the chosen ones; the list is
 * empty if the user has removed all. If the user leaves the picker without a choice, the shell may never
 * respond. So this function returns no promise, and `onPicked` is then not called. It is not called for an
 * unreadable response either.
 */
export function pickInShell(
  request: OrganizationPickRequest,
  onPicked: (picked: PickedContact[]) => void,
): void {
  VARovaru.jumpToOrganization(request, (answer) => {
    const picked = withoutUnset(readJsonList(answer))
    if (picked?.every(isContact)) onPicked(picked)
  })
}
