import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast, toastSuccess } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { useLatest } from '@/common/use/useLatest'
import { usePageExit } from '@/common/use/usePageExit'
import type { ImmediateForm } from '../core/handoverTypes'
import { handoverUser, type PickedMember } from '../core/members'
import { useHandoverTimes } from './useHandoverTimes'

interface HandoverOptions {
  /** Of the memos that are handed over. */
  ids: string[]
  /** Gets what all hand-overs have in common, and adds its own. */
  send: (form: ImmediateForm) => Promise<unknown>
  /** What the user must still do; nothing when the form may go. */
  problem?: (form: ImmediateForm) => string | undefined
  hasOwnWebView?: boolean
}

const REFRESH = { refresh: '1' } as const

/** What assigning, dispatching and entrusting share: times, members, one save, and the way out. */
export function useHandover({ ids, send, problem, hasOwnWebView }: HandoverOptions) {
  const times = useHandoverTimes()
  const members = shallowRef<PickedMember[]>([])
  const exit = usePageExit()
  const latest = useLatest()
  const { busy, run } = useBusy()
  /** The page takes a moment to go, and a tap meanwhile would make a second task. */
  const isSaved = ref(false)

  const immediateForm = (): ImmediateForm => ({
    ids,
    wqspMemorandumInfoArranged: { startTime: times.startTime, endTime: times.endTime },
    wqspMemorandumInfoUserList: members.value.map(handoverUser),
  })

  function leave() {
    if (hasOwnWebView) exit.close(REFRESH)
    else exit.back(isSaved.value ? REFRESH : undefined)
  }

  async function save(form: ImmediateForm) {
    const isStillHere = latest.start()
    await whileLoading(() => send(form), '正在努力加载')
    isSaved.value = true
    toastSuccess('保存成功')
    // After the phone's back button, another step back would leave the page before this one too.
    if (isStillHere()) leave()
  }

  async function finish() {
    if (isSaved.value) return
    const form = immediateForm()
    const missing = problem?.(form)
    if (missing) toast(missing)
    else await run(() => save(form)).catch(alreadyShown)
  }

  return { times, members, isLocked: computed(() => busy.value || isSaved.value), finish, leave }
}

export type Handover = ReturnType<typeof useHandover>
