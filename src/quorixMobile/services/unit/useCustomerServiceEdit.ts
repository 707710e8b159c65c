import { computed, ref, shallowReactive, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { readJsonList } from '@/common/json'
import { applyPicks } from '@/common/org/applyPicks'
import type { ChosenUser, SelectedUser } from '@/common/types/people'
import { toast } from '@/common/ui/toast'
import { useAddWithoutDuplicates } from '@/common/use/useAddWithoutDuplicates'
import { useBusy } from '@/common/use/useBusy'
import { useLoad } from '@/common/use/useLoad'
import {
  getEnterpriseCustomGroup,
  saveCustomGroup,
  type CustomServiceGroup,
} from '@/quorixMobile/foundation/api/customServiceApi'

interface Staff extends SelectedUser {
  identityName?: string
}

/** The server expects the staff as JSON text, but some stored records contain the list itself. */
function withStaffAsText(group: CustomServiceGroup | null | undefined) {
  const staff: unknown = group?.identityListJson
  return group && staff && typeof staff !== 'string'
    ? { ...group, identityListJson: JSON.stringify(staff) }
    : group
}

const staffOf = (group: Partial<CustomServiceGroup> | null | undefined) =>
  readJsonList<Staff>(group?.identityListJson) ?? []

/** Loads the customer service of the user's unit, and saves the user's changes to it. */
export function useCustomerServiceEdit() {
  const group = shallowReactive<Partial<CustomServiceGroup>>({})
  const isEditing = ref(false)
  const { busy, run } = useBusy()
  const { value, failure, reload } = useLoad(() => getEnterpriseCustomGroup())

  const stored = computed(() => withStaffAsText(value.value?.data))
  watch(value, () => {
    // A field that another administrator has emptied may be missing in the response. Without this line, the page
    // would still show its old value, and the next save would store it again.
    for (const field of Object.keys(group)) delete group[field as keyof CustomServiceGroup]
    Object.assign(group, stored.value)
    isEditing.value = !stored.value
  })

  const { addOnce } = useAddWithoutDuplicates(async () => (await getEnterpriseCustomGroup()).data)

  const staff = computed(() => staffOf(group))

  function changes(): Partial<CustomServiceGroup> {
    const before = { ...stored.value } as Record<string, unknown>
    return Object.fromEntries(
      Object.entries(group).filter(([field, now]) => (now || '') !== (before[field] || '')),
    )
  }

  /**
   * Returns the newest stored record with the user's changes. Another administrator may have changed other
   * fields since the page was loaded, and a save sends all of them. If the record cannot be loaded within five
   * seconds, the known one is used.
   */
  async function newestWithChanges() {
    const options = { failsInPlace: true, timeout: 5000 }
    const answer = await getEnterpriseCustomGroup(options).catch(() => undefined)
    const newest = withStaffAsText(answer?.data) ?? stored.value
    const changed = changes()
    if (changed.identityListJson) {
      const picks = { before: staffOf(stored.value), picked: staff.value }
      changed.identityListJson = JSON.stringify(applyPicks(staffOf(newest), picks))
    }
    return { ...newest, ...changed }
  }

  /**
   * Returns an error message if the settings are incomplete, otherwise undefined. A customer service needs a
   * name, and a phone number or a person whom customers can contact.
   */
  function missing(): string | undefined {
    if (!group.customName?.trim()) return '请填写客服名称'
    return group.customMobile?.trim() || staff.value.length ? undefined : '请填写客服电话或选择客服人员'
  }

  function chooseStaff(people: ChosenUser[]) {
    // Without this line, the page would ask whether to discard changes, although nothing has changed.
    if (!people.length && !staff.value.length) return
    const chosen = people.map(({ id, name }) => ({ identityId: id, userName: name, identityName: name }))
    group.identityListJson = JSON.stringify(chosen)
  }

  /**
   * Saves the changes. `isReady` waits for a picture that is still uploading, and resolves with false if the
   * upload failed.
   */
  function save(isReady: () => Promise<boolean>) {
    const reason = missing()
    if (reason) return toast(reason)
    return run(async () => {
      if (!(await isReady())) return
      const changed = await newestWithChanges()
      await addOnce(group, (added) => saveCustomGroup({ ...added, ...changed }))
      // The reload gives a new record its id. Without the id, the next save would add a second record.
      await reload()
    }).catch(logUnlessShown)
  }

  return {
    group,
    staffText: computed(() =>
      staff.value.map(({ identityName, userName }) => identityName || userName).join('、'),
    ),
    staff,
    chooseStaff,
    isEditing,
    isChanged: () => Object.keys(changes()).length > 0,
    isLoading: computed(() => !value.value),
    failure,
    reload,
    busy,
    save,
  }
}
