// Fetches what a host needs to show a style page, for the routes and the popups alike.
import { ref } from 'vue'
import { Unavailable } from '@/common/http/failure'
import { settings } from '@/common/settings'
import { servedStyle } from '@/quorixMobile/designers-code/servedStyle'
import { getBusinessByCommand } from '@/quorixMobile/foundation/api/businessApi'
import {
  getIndexH5StyleById,
  getMenuStyleById,
  type StyleFacts,
} from '@/quorixMobile/foundation/api/styleApi'
import { businessGateway } from '@/quorixMobile/foundation/http/clients'
import { RECORD_GONE, type BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { ObjectParam, StyleDefinition } from '../core/types'
import { createRecordReads } from '../runtime/recordReads'
import { confirmedGateway } from './linkGateways'
import { withValues } from './rules/destinations'

export interface LoadedPage {
  data: StyleDefinition
  objectParam: ObjectParam
  businessData?: BusinessRecord
}

type StyleAnswer = Promise<{ data: (StyleFacts & { styleStr?: string; h5StyleStr?: string }) | null }>

/** Nothing when the page has no definition. `textKey` is where this endpoint puts it. */
async function loadStylePage(
  styleId: string,
  params: ObjectParam,
  answer: StyleAnswer,
  textKey: 'styleStr' | 'h5StyleStr',
): Promise<LoadedPage | undefined> {
  const [{ data: style }, named] = await Promise.all([answer, confirmedGateway(params, 'businessUrl')])
  const data = servedStyle<StyleDefinition>(style?.[textKey])
  if (!style || !data) return undefined
  const { styleType, menuId, instantRoute, styleName } = style
  const facts = withValues({ styleType, menuId, instantRoute, styleName })
  // Anyone can write a link, so it never names the registry.
  const gateways = { businessUrl: named ?? businessGateway(), registryUrl: settings.registryUrl }
  return { data, objectParam: { styleType: '3', ...params, ...facts, ...gateways, styleId, pageType: '2' } }
}

export const loadIndexPage = (styleId: string, params: ObjectParam) =>
  loadStylePage(styleId, params, getIndexH5StyleById(styleId), 'h5StyleStr')

/** Fails without a toast. */
export const loadMenuPage = (styleId: string, params: ObjectParam) =>
  loadStylePage(styleId, params, getMenuStyleById(styleId, '2'), 'styleStr')

/** The page may be about another unit, which has its own records. */
async function recordOfUnit({ objectParam, data }: LoadedPage): Promise<BusinessRecord | null> {
  const { instantRoute = '', businessId = '', businessUrl = '', viewType } = objectParam
  if (viewType !== '1' && businessUrl === businessGateway()) return null
  const { getBusinessInfo } = createRecordReads({ props: { objectParam }, businessUrl: ref(businessUrl) })
  return getBusinessInfo(instantRoute, businessId, data.config?.command ?? '')
}

/** The page with its record read anew. Fails when that is gone: the widgets would show a page about nothing. */
export async function withRecord(page: LoadedPage): Promise<LoadedPage> {
  const { instantRoute = '', businessId = '' } = page.objectParam
  const { data } = await getBusinessByCommand(instantRoute, businessId, page.data.config?.command ?? '')
  const businessData = data ?? (await recordOfUnit(page))
  if (!businessData || businessData.delFlag === '1') throw new Unavailable(RECORD_GONE)
  return { ...page, businessData }
}

/** `reference` names the record, by `instantRoute` and `businessId`. */
export async function loadRecordPage(styleId: string, reference: ObjectParam) {
  const page = await loadMenuPage(styleId, reference)
  if (!page) return undefined
  const ofRecord = { instantRoute: reference.instantRoute, styleType: '2', pageType: '3' }
  return withRecord({ ...page, objectParam: { ...page.objectParam, ...ofRecord } })
}
