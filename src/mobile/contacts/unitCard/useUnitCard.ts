import { computed, ref, shallowRef } from 'vue'
import { CardRefusal, localUnitCards, type LocalUnitCard } from '@/common/contacts/cardStores'
import { alreadyShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { useModuleLayout } from '@/smallModules/layout/useModuleLayout'
import { useReading } from '@/smallModules/read/useReading'
import { withStorage } from '../../shared/withStorage'
import { cardInQuery, editableOf } from './unitFields'

export type Mode = 'create' | 'view' | 'edit'

const now = () => String(Date.now())

/**
 * One unit card: as it is stored, and as the form has it. Only a save in the form writes the form's fields; all else
 * writes just what it changes, because the address book changes the same card.
 */
export function useUnitCard(query: Record<string, unknown>) {
  const { user } = useModuleLayout()
  const userId = () => user.value.userId ?? ''
  const mode = ref<Mode>(query.create === 'true' ? 'create' : 'view')
  const stored = shallowRef<LocalUnitCard>({})
  const draft = shallowRef<LocalUnitCard>({})
  const { busy, run } = useBusy()

  function show(card: LocalUnitCard) {
    stored.value = card
    draft.value = { ...card }
  }

  /** To look at a card counts as a visit. One that is not stored is shown as the query has it. */
  async function open() {
    if (mode.value === 'create') return stored.value
    const id = typeof query.id === 'string' ? query.id : ''
    try {
      show(await localUnitCards.changeFields(userId(), id, { openTime: now() }))
    } catch (failure) {
      if (!(failure instanceof CardRefusal)) throw failure
      show(cardInQuery(query))
    }
    return stored.value
  }
  const reading = useReading(open)

  /** False when it could not be stored, in which case the user has been told why. */
  async function write(fields: LocalUnitCard, success: string) {
    const { id } = stored.value
    const isStored = await withStorage(async () => {
      stored.value = id
        ? await localUnitCards.changeFields(userId(), id, { ...fields, openTime: now() })
        : await localUnitCards.save(userId(), { ...stored.value, ...fields })
    })
    if (isStored) toast(success)
    return isStored
  }

  /** `isComplete` waits for a picture on its way: its id belongs to the card. */
  const save = (isComplete: () => Promise<boolean>) =>
    run(async () => {
      if (!(await isComplete())) return
      if (!draft.value.enterpriseName) return toast('单位名称不能为空')
      const success = mode.value === 'create' ? '新建成功' : '修改成功'
      if (!(await write(editableOf(draft.value), success))) return
      show(stored.value)
      mode.value = 'view'
    }).catch(alreadyShown)

  /** While the card is only looked at, a link is stored at once; in the form it waits for the save. */
  async function link(fields: LocalUnitCard) {
    if (mode.value === 'view' && !(await write(fields, '关联成功'))) return false
    change(fields)
    return true
  }

  const change = (fields: LocalUnitCard) => void (draft.value = { ...draft.value, ...fields })

  const edit = () => void (mode.value = 'edit')
  /** What was typed is there again at the next "编辑". */
  const cancel = () => void (mode.value = 'view')

  const textOf = (card: LocalUnitCard) =>
    JSON.stringify(editableOf(card), (_, value: unknown) => value || undefined)
  const isChanged = computed(() => mode.value !== 'view' && textOf(draft.value) !== textOf(stored.value))

  return { mode, reading, stored, draft, busy, isChanged, change, edit, cancel, save, link }
}
