import { onScopeDispose, shallowRef } from 'vue'
import { isRecord } from '@/common/json'
import { useLatest } from '@/common/use/useLatest'
import { useTypingPause } from '@/common/use/useTypingPause'
import { useForm } from '../../runtime/inject'
import { listOrEmpty, textOf } from '../storedValue'

const PAUSE_MS = 500

function namesIn(answer: unknown): string[] {
  const records = isRecord(answer) && answer.status === 200 ? listOrEmpty(answer.data) : []
  return records.filter(isRecord).map((record) => textOf(record.name))
}

/**
 * Suggests texts while the user is typing. The suggestions are loaded from a data source of the form, half a
 * second after the user has stopped typing.
 */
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

  /**
   * Loads suggestions immediately. Returns undefined if a newer request has been sent before the response
   * arrives.
   */
  async function ask(name: string): Promise<string[] | undefined> {
    const isLatest = latest.start()
    form?.addParamsToSource(sourceKey, { name })
    // If loading fails, no error is shown, because the user can continue to type without suggestions.
    const answer = await form?.sendWithoutHoldingSave(sourceKey).catch(() => undefined)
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
