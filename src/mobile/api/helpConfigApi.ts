import { helpCenterClient } from '@/smallModules/clients'

export interface HelpConfig {
  helpName: string
  /** Markup: draw it with `SafeHtml`. */
  helpContent: string
}

export const queryHelpConfig = (helpCode: string, appKey = '') =>
  helpCenterClient.post<HelpConfig>('/basic/unauth/help/config/query', { helpCode, appKey })
