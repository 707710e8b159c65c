// Decides what opens when the user taps a link to an application: a page, a popup or a native screen.
import type { ObjectParam } from '../../core/types'
import * as to from './destinations'
import type { AppEntry, AppLink } from './payloads'
import { native, NOT_ON_PHONES, type Origin, type Step } from './steps'

const SYSTEM_APP = '4'
const BUSINESS_UNIT = '2'
const STYLE_PAGE = '6'
const CLOSES_PAGE = '99'

function openSystemApp(loadPath: string | undefined, params: ObjectParam, from: Origin): Step | undefined {
  const { enterpriseId, personalCardId } = from.objectParam
  switch (loadPath) {
    case 'PhoneService':
      return { kind: 'phoneService', enterpriseId }
    case 'OnlineService':
      return { kind: 'onlineService', enterpriseId }
    case 'CustomService':
      return to.toCustomerService(enterpriseId)
    case 'EnterpriseCard':
      return to.toEnterpriseCard(params, from)
    case 'StyleShare':
      return { kind: 'share', styleId: params.styleId }
    case 'CurrentPersonalCard':
      return to.toCurrentPersonalCard(personalCardId)
    default:
      return { kind: 'toast', text: NOT_ON_PHONES }
  }
}

const nativeScreen = (entry: AppEntry) =>
  native({ type: '12', title: entry.componentName ?? '', params: entry, identityId: entry.identityId ?? '' })

function openBusinessUnit(entry: AppEntry, params: ObjectParam, jumpType?: string): Step | undefined {
  const { componentId: menuId, templateTypeList, templateTypeAdd } = entry
  if (!menuId) return undefined
  switch (entry.unitLinkType) {
    case '1':
      return templateTypeList ? to.toBusinessAdd(menuId, templateTypeList, 'list') : nativeScreen(entry)
    case '2': {
      const refreshModel = entry.refreshFlag === '1' ? entry.refreshModel : undefined
      return to.toBusinessAdd(menuId, templateTypeAdd || '2', '', refreshModel)
    }
    case '3':
      return to.toDefBusinessDetails({ ...params, menuId: params.menuId || menuId }, jumpType)
    case '4':
      return { kind: 'ownRecord', menuId, jumpType }
    case '5':
    case '7':
      return to.businessStyleAdd(menuId, entry.styleId)
    default:
      return nativeScreen(entry)
  }
}

/**
 * Returns the step for a link to an application. This may be a system app, a menu's records or forms, a style
 * page or a native screen.
 */
export function toSysApp(
  { appData: entry, jumpType, params: given }: AppLink,
  from: Origin,
): Step | undefined {
  if (!entry) return undefined
  const params = given ?? {}
  if (entry.componentSkipOpenType === SYSTEM_APP)
    return openSystemApp(entry.componentSkipArgs?.loadPath, params, from)
  switch (entry.componentType) {
    case BUSINESS_UNIT:
      return openBusinessUnit(entry, params, jumpType)
    case CLOSES_PAGE:
      return { kind: 'close' }
    case STYLE_PAGE:
      return entry.componentId ? to.toStylePage(entry.componentId, jumpType, params, from) : undefined
    default:
      return nativeScreen(entry)
  }
}
