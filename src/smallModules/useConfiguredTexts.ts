import { shallowRef } from 'vue'
import { readJsonRecord, withoutNullFields } from '@/common/json'
import { askShell } from './nativeHelper'

export const SERVICE_AGREEMENT = 'xygl.children.fwxy.content'
export const PRIVACY_POLICY = 'xygl.children.yscl.content'
export const REGISTRATION_TITLE = 'zcym.children.firstTitle.content'

export type ConfiguredTexts = Partial<Record<string, string>>

/**
 * Loads texts that are configured for this edition of the app, such as the address of the privacy policy.
 * Each entry of `textPaths` is the path of a text in the configuration, and the key of this text in the
 * result. The result is empty until the shell has responded.
 */
export function useConfiguredTexts(...textPaths: string[]) {
  const texts = shallowRef<ConfiguredTexts>({})
  void askShell('dynamicConfig', { configPath: textPaths }).then((answer) => {
    texts.value = withoutNullFields(readJsonRecord<ConfiguredTexts>(answer)) ?? {}
  })
  return texts
}
