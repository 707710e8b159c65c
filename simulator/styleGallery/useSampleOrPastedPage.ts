import { reactive, ref, shallowRef, watch } from 'vue'
import { readJsonRecord } from '@/common/json'
import { parseUntrustedStyle } from '@/quorixMobile/designers-code/parseStyle'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import type { ObjectParam, StyleDefinition } from '@/quorixMobile/style-view/core/types'
import type { StyleViewProps } from '@/quorixMobile/style-view/runtime/types'
import { ANY_PORT } from '../data/externalDevices'
import { styleSamples, type StyleSample } from './samples'
import { useGalleryLog } from './useGalleryLog'

const asText = (value: unknown) => JSON.stringify(value, null, 2)?.replaceAll(ANY_PORT, location.port)

/**
 * Provides the page that the gallery shows. This is a sample, or a definition that the developer has pasted,
 * with its page parameters.
 */
export function useSampleOrPastedPage(firstSampleName?: unknown) {
  const store = useAppStore()
  const log = useGalleryLog()
  const sample = shallowRef<StyleSample>()
  const texts = reactive({ definition: '', params: '' })
  const isLive = ref(true)
  const shown = shallowRef<StyleViewProps>()
  const pageKey = ref(0)

  function open() {
    const definition = parseUntrustedStyle<StyleDefinition>(texts.definition)
    const params = readJsonRecord<ObjectParam>(texts.params.trim() || '{}')
    log.clear()
    if (!definition) return log.write('The definition is not a JSON object.')
    if (!params) return log.write('The parameters are not a JSON object.')
    if (texts.definition !== asText(sample.value?.definition)) sample.value = undefined
    shown.value = {
      // Marks the definition as trusted, so that its scripts run. The developer who pastes a definition here
      // is responsible for it.
      data: trustDefinition(definition),
      objectParam: { enterpriseId: store.userInfo?.enterpriseId, ...params },
      businessData: sample.value?.businessData,
      preview: isLive.value,
    }
    pageKey.value++
  }

  function choose(chosen: StyleSample | undefined) {
    if (!chosen) return
    sample.value = chosen
    texts.definition = asText(chosen.definition)
    texts.params = asText(chosen.objectParam ?? {})
    open()
  }

  watch(isLive, open)
  choose(styleSamples.find(({ name }) => name === firstSampleName) ?? styleSamples[0])

  return { sample, texts, isLive, shown, pageKey, log, open, choose }
}
