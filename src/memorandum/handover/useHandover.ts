import { shallowRef } from 'vue'
import { toast } from '@/common/ui/toast'
import { useLatest } from '@/common/use/useLatest'
import { useLeaveGuard } from '@/common/use/useLeaveGuard'
import { usePageExit } from '@/common/use/usePageExit'
import type { ImmediateForm } from '../core/handoverTypes'
import { handoverUser, type PickedMember } from '../core/members'
import { useSaveOnce } from '../parts/useSaveOnce'
import { useHandoverTimes } from './useHandoverTimes'

interface HandoverOptions {
  /** Of the memos that are handed over. */
  ids: string[]
  /** Gets what all hand-overs have in common, and adds its own. */
  send: (form: ImmediateForm) => Promise<unknown>
  /** What the user must still do; nothing when the form may go. */
  problem?: (form: ImmediateForm) => string | undefined
  /** Whether the user has filled in what the one hand-over adds. */
  holdsOwnInput?: () => unknown
  hasOwnWebView?: boolean
}

const REFRESH = { refresh: '1' } as const

/** What assigning, dispatching and entrusting share: times, members, one save, and the way out. */
export function useHandover({ ids, send, problem, holdsOwnInput, hasOwnWebView }: HandoverOptions) {
  const times = useHandoverTimes()
  const members = shallowRef<PickedMember[]>([])
  const exit = usePageExit()
  const isStillHere = useLatest().start()
  const { isSaved, isLocked, save } = useSaveOnce(() => {
    // After the phone's back button, another step back would leave the page before this one too.
    if (isStillHere()) leave()
  })

  const immediateForm = (): ImmediateForm => ({
    ids,
    wqspMemorandumInfoArranged: { startTime: times.startTime, endTime: times.endTime },
    wqspMemorandumInfoUserList: members.value.map(handoverUser),
  })

  function leave() {
    if (hasOwnWebView) exit.close(REFRESH)
    else exit.back(isSaved.value ? REFRESH : undefined)
  }

  const holdsInput = () =>
    !isSaved.value && (times.areChosen || members.value.length > 0 || holdsOwnInput?.())

  async function finish() {
    const form = immediateForm()
    const missing = problem?.(form)
    if (missing) toast(missing)
    else await save(() => send(form))
  }

  return { times, members, isLocked, finish, goBack: useLeaveGuard(holdsInput, leave) }
}

export type Handover = ReturnType<typeof useHandover>
