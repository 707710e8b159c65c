import { VARovaru } from '../bridge/VARovaru'
import { isRecord, readJsonList, withoutNullFields } from '../json'
import type { OrganizationPickRequest, PickedContact } from '../types/native'

const isContact = (entry: unknown): entry is PickedContact => isRecord(entry) && Boolean(entry.id)

/**
 * Opens the native app's picker of people or organisations, and passes the chosen ones to `onPicked`. The
 * list is empty if the user has removed all of them.
 * This function returns no promise, because the promise might never resolve: the shell may not respond if the
 * user leaves the picker without a choice.
 */
export function pickInShell(
  request: OrganizationPickRequest,
  onPicked: (picked: PickedContact[]) => void,
): void {
  VARovaru.jumpToOrganization(request, (answer) => {
    const picked = withoutNullFields(readJsonList(answer))
    if (picked?.every(isContact)) onPicked(picked)
  })
}
