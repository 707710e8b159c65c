import { computed, ref, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { readJsonList } from '@/common/json'
import type { SelectedUser } from '@/common/types/people'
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

/** Loads the customer service of the user's unit, and saves the user's changes to it. */
export function useCustomerServiceEdit() {
  const group = ref<Partial<CustomServiceGroup>>({})
  const { busy, run } = useBusy()
  const { value, failure, reload } = useLoad(() => getEnterpriseCustomGroup())

  const stored = computed(() => withStaffAsText(value.value?.data))
  watch(value, () => (group.value = { ...stored.value }))

  const wantsToEdit = ref(false)
  const isEditing = computed(() => wantsToEdit.value || !stored.value)

  /**
   * Loads the settings again before the user edits them. A save sends all of them, so it would otherwise undo what
   * another administrator has changed since the page was opened.
   */
  const edit = () =>
    run(async () => {
      await reload()
      // After a failure, the user loads the settings again. Text that is typed during this load would be lost.
      wantsToEdit.value = !failure.value
    })

  const { addOnce } = useAddWithoutDuplicates(async () => (await getEnterpriseCustomGroup()).data)

  const staff = computed(() => readJsonList<Staff>(group.value.identityListJson) ?? [])

  function isChanged() {
    const before = { ...stored.value } as Record<string, unknown>
    return Object.entries(group.value).some(([field, now]) => (now || '') !== (before[field] || ''))
  }

  /**
   * Returns an error message if the settings are incomplete, otherwise undefined. A customer service needs a
   * name, and a phone number or a person whom customers can contact.
   */
  function missing(): string | undefined {
    if (!group.value.customName?.trim()) return '请填写客服名称'
    return group.value.customMobile?.trim() || staff.value.length ? undefined : '请填写客服电话或选择客服人员'
  }

  function chooseStaff(people: SelectedUser[]) {
    // Without this line, the page would ask whether to discard changes, although nothing has changed.
    if (!people.length && !staff.value.length) return
    const chosen = people.map(({ identityId, userName }) => ({
      identityId,
      userName,
      identityName: userName,
    }))
    group.value.identityListJson = JSON.stringify(chosen)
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
      await addOnce(group.value, (added) => saveCustomGroup({ ...added, ...group.value }))
      // The reload gives a new record its id. Without the id, the next save would add a second record.
      await reload()
      wantsToEdit.value = false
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
    edit,
    isChanged,
    isLoading: computed(() => !value.value),
    failure,
    reload,
    busy,
    save,
  }
}
