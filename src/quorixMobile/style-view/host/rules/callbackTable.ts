import { isRecord } from '@/common/json'
import { toSysApp } from './appEntries'
import {
  toDefBusinessDetails,
  toEnterpriseCard,
  toOutUrl,
  toRouter,
  toStyleBusinessDetails,
} from './destinations'
import type { ButtonClick, ComponentLink, RecordLink, ScriptCall } from './payloads'
import { native, popup, type Origin, type Step } from './steps'

type Unit = { enterpriseId?: string }
type Relation = { relationMenuId?: string; businessId?: string }
type Rule = (payload: never, from: Origin) => Step | undefined

const PLAIN_DETAIL = '2'

const rules: Record<string, Rule> = {
  toSysApp,
  toOutUrl,
  toRouter,
  toComponents: ({ componnetName, params }: ComponentLink) =>
    popup({ name: 'PopupCompents', componentName: componnetName, params }),
  toBusinessDetails: (link: RecordLink, from) =>
    link.linkType === PLAIN_DETAIL
      ? toDefBusinessDetails(link, link.jumpType)
      : toStyleBusinessDetails(link, from),

  toEnterprise: toEnterpriseCard,
  toWorkEnterprise: ({ enterpriseId = '' }: Unit) => native({ type: '22', enterpriseId }),
  toCreateBusinessEnterprise: () => native({ type: '25' }),
  toOnlineService: ({ enterpriseId }: Unit, from) => ({
    kind: 'onlineService',
    enterpriseId: enterpriseId || from.objectParam.enterpriseId,
  }),

  buttonClick: ({ data, buttonInfo, ...rest }: Partial<ButtonClick>) =>
    data && buttonInfo ? { kind: 'button', click: { ...rest, data, buttonInfo } } : undefined,
  addRelationBusiness: ({ relationMenuId: menuId, businessId }: Relation) =>
    menuId && businessId ? popup({ name: 'PopupUnitAdd', menuId, parentBusinessId: businessId }) : undefined,

  back: () => ({ kind: 'back' }),
  callParentEvents: (call: ScriptCall) => ({ kind: 'callParentEvents', call }),
}

const byType = new Map(Object.entries(rules))

/** What a widget's callback leads to; nothing for an unknown type, and for one that lacks what it needs. */
export const stepOf = (type: string, payload: unknown, from: Origin) =>
  byType.get(type)?.((isRecord(payload) ? payload : {}) as never, from)
