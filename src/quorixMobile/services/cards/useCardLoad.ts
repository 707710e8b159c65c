import { ref, shallowRef } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { alreadyShown, Refusal } from '@/common/http/failure'
import { StorageFailure } from '@/common/use/changeStored'
import { useLatest } from '@/common/use/useLatest'

/** What the card pages say when there is nothing better to say. */
export const NOT_LOADED = '获取数据失败'

/** The card is not where the page was told to look for it. */
export class MissingCard extends Error {
  override message = NOT_LOADED
}

function reasonOf(failure: unknown) {
  if (failure instanceof StorageFailure || failure instanceof MissingCard) return failure.message
  alreadyShown(failure)
  return (failure instanceof Refusal && failure.message) || NOT_LOADED
}

/**
 * Loads what a card page shows, at once and on "重新加载", on a page that fills the whole screen. With a `fixedText`
 * every failure reads the same.
 */
export function useCardLoad<Value>(load: () => Promise<Value>, fixedText?: string) {
  const value = shallowRef<Value>()
  const failureText = ref<string>()
  const failure = shallowRef<unknown>()
  const latest = useLatest()
  VARovaru.setNativeExpandStyleMethod({ type: '1', data: '2' })

  async function reload() {
    const isLatest = latest.start()
    value.value = undefined
    failureText.value = undefined
    try {
      const loaded = await load()
      if (isLatest()) value.value = loaded
    } catch (error) {
      const reason = reasonOf(error)
      if (!isLatest()) return
      failure.value = error
      failureText.value = fixedText ?? reason
    }
  }

  void reload()
  return { value, failureText, failure, reload }
}
