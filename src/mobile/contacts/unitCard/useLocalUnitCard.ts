import { computed, ref, shallowRef } from 'vue'
import { CardRefusal, localUnitCards, type LocalUnitCard } from '@/common/contacts/cardStores'
import { logUnlessShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { useReading } from '@/smallModules/read/useReading'
import { toastStorageErrors } from '../../shared/toastStorageErrors'
import { cardInQuery, completeAutomaticCard, fieldsToSave } from './unitFields'

/** "create": the form for a new card. "view": the card without a form. "edit": the form for a card that was in "view". */
export type Mode = 'create' | 'view' | 'edit'

const now = () => String(Date.now())

/**
 * Loads and changes the card of one unit. `draft` is the card in the form, and `original` is the card without the user's
 * changes.
 * `original` has no `id` if the card is not stored on the phone yet: it is a new card, or a card from the page's URL.
 */
export function useLocalUnitCard(query: Record<string, unknown>) {
  const { user } = useUserAndDevice()
  const userId = () => user.value.userId ?? ''
  const mode = ref<Mode>(query.create === 'true' ? 'create' : 'view')
  const original = shallowRef<LocalUnitCard>({})
  const draft = shallowRef<LocalUnitCard>({})
  const { busy, run } = useBusy()

  function show(card: LocalUnitCard) {
    original.value = card
    draft.value = { ...card }
  }

  /** Loads the card, and stores the current time as the time of the last visit. */
  async function open() {
    if (mode.value === 'create') return original.value
    const id = typeof query.id === 'string' ? query.id : ''
    try {
      const card = await localUnitCards.changeFields(userId(), id, { openTime: now() })
      // When a user creates or joins a unit, its card is stored automatically, but without the fields that say how it is linked
      // to the unit. They are only added here. The phone stores them when the user saves the form.
      show(completeAutomaticCard(card))
    } catch (failure) {
      if (!(failure instanceof CardRefusal)) throw failure
      // The phone has no card with this `id`.
      show(cardInQuery(query))
    }
    return original.value
  }
  const reading = useReading(open)

  /**
   * Stores these fields of the card on the phone, and updates `original`, but not `draft`. Returns false if that failed; the
   * user has then already seen the reason.
   */
  async function storeFields(fields: LocalUnitCard, success: string) {
    const { id } = original.value
    const isStored = await toastStorageErrors(async () => {
      // If the phone does not have this card yet, the whole card is stored. Otherwise, the other fields stay as they are on
      // the phone, because the user may have changed them on the address-book page.
      original.value = id
        ? await localUnitCards.changeFields(userId(), id, { ...fields, openTime: now() })
        : await localUnitCards.save(userId(), { ...original.value, ...fields })
    })
    if (isStored) toast(success)
    return isStored
  }

  /**
   * Saves the form. Waits for the upload of the picture first, because the card needs the picture's id. If
   * `waitForPicture` resolves with false, the upload has failed, and nothing is saved.
   */
  const save = (waitForPicture: () => Promise<boolean>) =>
    run(async () => {
      if (!(await waitForPicture())) return
      if (!draft.value.enterpriseName) return toast('单位名称不能为空')
      const success = mode.value === 'create' ? '新建成功' : '修改成功'
      if (!(await storeFields(fieldsToSave(draft.value), success))) return
      show(original.value)
      mode.value = 'view'
    }).catch(logUnlessShown)

  /** Changes fields of the form without saving them. */
  const change = (fields: LocalUnitCard) => void (draft.value = { ...draft.value, ...fields })

  /**
   * Links the card to a unit. While the form is open, the link is only added to the draft, and is stored when
   * the user saves. While the form is closed, the link is stored immediately.
   */
  async function link(fields: LocalUnitCard) {
    if (mode.value === 'view' && !(await storeFields(fields, '关联成功'))) return false
    change(fields)
    return true
  }

  const edit = () => void (mode.value = 'edit')
  /**
   * Closes the form without saving, and discards what the user has typed. The form for a new card has no button for this.
   */
  function cancel() {
    show(original.value)
    mode.value = 'view'
  }

  const withoutEmptyFields = (_: string, value: unknown) => value || undefined
  const textOf = (card: LocalUnitCard) => JSON.stringify(fieldsToSave(card), withoutEmptyFields)
  const isChanged = computed(() => mode.value !== 'view' && textOf(draft.value) !== textOf(original.value))

  return { mode, reading, original, draft, busy, isChanged, change, edit, cancel, save, link }
}
