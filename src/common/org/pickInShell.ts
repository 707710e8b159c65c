import { VARovaru } from '../bridge/VARovaru'
import { isRecord, readJsonList, withoutUnset } from '../json'
import type { OrganizationPickRequest, PickedContact } from '../types/native'

const isContact = (entry: unknown): entry is PickedContact => isRecord(entry) && Boolean(entry.id)

/**
 * Opens the shell's picker of people or organisations. An empty list is a choice, too. A picker that is left without
 * one may never answer, so this is no promise: `onPicked` is then not called, nor for an unreadable answer.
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
