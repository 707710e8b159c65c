import { helpCenterClient } from '@/smallModules/clients'

export interface HelpConfig {
  helpName: string
  /** HTML from the server. Always render it with `SafeHtml`. */
  helpContent: string
}

export const queryHelpConfig = (helpCode: string, appKey = '') =>
  helpCenterClient.load<HelpConfig>('/basic/unauth/help/config/query', { helpCode, appKey })
