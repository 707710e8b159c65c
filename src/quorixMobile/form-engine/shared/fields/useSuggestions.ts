import { onScopeDispose, shallowRef } from 'vue'
import { isRecord } from '@/common/json'
import { useLatest } from '@/common/use/useLatest'
import { useTypingPause } from '@/common/use/useTypingPause'
import { useForm } from '../../runtime/inject'
import { listOf, textOf } from '../storedValue'

const PAUSE_MS = 500

function namesIn(answer: unknown): string[] {
  const records = isRecord(answer) && answer.status === 200 ? listOf(answer.data) : []
  return records.filter(isRecord).map((record) => textOf(record.name))
}

/** Asks a data source of the form for texts that complete the typed one, once the typing pauses. */
export function useSuggestions(sourceKey: string) {
  const form = useForm()
  const latest = useLatest()
  const names = shallowRef<string[]>([])
  let typed = ''
  const pause = useTypingPause(() => load(typed), { pauseMs: PAUSE_MS })

  function forget() {
    pause.stop()
    latest.cancel()
  }

  function close() {
    forget()
    names.value = []
  }

  /** Nothing once a later question has overtaken this one. */
  async function ask(name: string): Promise<string[] | undefined> {
    const isLatest = latest.start()
    form?.addParamsToSource(sourceKey, { name })
    // Suggestions are a courtesy: without them, typing simply goes on.
    const answer = await form?.askAside(sourceKey).catch(() => undefined)
    return isLatest() ? namesIn(answer) : undefined
  }

  async function load(name: string) {
    const found = await ask(name)
    if (found) names.value = found
  }

  function suggestFor(text: string) {
    if (!text) return close()
    forget()
    typed = text
    pause.start()
  }

  onScopeDispose(forget)
  return { names, ask, suggestFor, close }
}
