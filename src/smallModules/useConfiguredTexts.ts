import { shallowRef } from 'vue'
import { readJsonRecord, withoutUnset } from '@/common/json'
import { askShell } from './nativeHelper'

export const SERVICE_AGREEMENT = 'xygl.children.fwxy.content'
export const PRIVACY_POLICY = 'xygl.children.yscl.content'
export const REGISTRATION_TITLE = 'zcym.children.firstTitle.content'

export type ConfiguredTexts = Partial<Record<string, string>>

/** Texts that the app's edition configures, by their paths; none until the shell has answered. */
export function useConfiguredTexts(...configPath: string[]) {
  const texts = shallowRef<ConfiguredTexts>({})
  void askShell('dynamicConfig', { configPath }).then((answer) => {
    texts.value = withoutUnset(readJsonRecord<ConfiguredTexts>(answer)) ?? {}
  })
  return texts
}
