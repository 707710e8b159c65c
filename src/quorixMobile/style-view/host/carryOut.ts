import { inUnitOfPage, openPage } from '@/common/bridge/openPage'
import { VARovaru } from '@/common/bridge/VARovaru'
import { isCancelled } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { SYSTEM_ERROR } from '@/quorixMobile/foundation/http/policy'
import { confirmAndClosePage } from './confirmAndClosePage'
import { unitOptions, type Host } from './hostContext'
import { withVerifiedGateways } from './linkGateways'
import type { OnRecordReloaded } from './rules/payloads'
import type { Step } from './rules/steps'

type Actions = typeof import('./actions/actions')

let loaded: Actions | undefined

/**
 * Loads the code of the actions. It is not loaded with the page, because the page needs it only after the
 * user's first tap.
 */
export const loadActions = async () => (loaded ??= await import('./actions/actions'))

/**
 * Returns the code of the actions. While it is loading on a slow connection, a loading layer covers the page.
 * Otherwise the user might tap again and start the same action twice.
 */
const actions = async () =>
  loaded ??
  whileLoading(loadActions).catch((error: unknown) => {
    if (!isCancelled(error)) toast(SYSTEM_ERROR)
    throw error
  })

async function askShell(open: (request: string) => void, request: object) {
  const confirmed = await withVerifiedGateways(request)
  open(JSON.stringify(confirmed))
}

/**
 * Does what a widget has requested, such as opening a page. Rejects if a request fails. Callers need not show
 * an error message, because the user has already seen one.
 */
export async function carryOut(
  step: Step | undefined,
  host: Host,
  onRecordReloaded?: OnRecordReloaded,
): Promise<void> {
  switch (step?.kind) {
    case 'back':
      return host.emit('back')
    case 'callParentEvents':
      return host.emit('callParentEvents', step.call)
    case 'page': {
      const options = { ...unitOptions(step.route, host.objectParam), ...step.options }
      return openPage(step.route, options, host.reloadAll)
    }
    case 'pushNextPage':
      return askShell(VARovaru.pushNextPage, inUnitOfPage(step.request))
    case 'native':
      return askShell(VARovaru.pushToNativePage, step.request)
    case 'close':
      return confirmAndClosePage()
    case 'toast':
      return toast(step.text)
    case 'popup':
      return (await actions()).openPopup(step.popup, host)
    case 'ownRecord':
      return carryOut(await (await actions()).toUserDetails(step.menuId, step.jumpType), host)
    case 'onlineService':
      return (await actions()).onlineCustomerService(step.enterpriseId, host)
    case 'phoneService':
      return (await actions()).phoneCustomerService(step.enterpriseId, host)
    case 'share':
      return (await actions()).styleShare(host, step.styleId)
    case 'shareMenu':
      return (await actions()).shareUnitAdd(step.menuId)
    case 'button':
      return (await actions()).businessButtonClick({ ...step.click, host, onRecordReloaded })
  }
}
