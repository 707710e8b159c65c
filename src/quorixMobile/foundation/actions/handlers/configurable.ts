// Buttons whose work a designer has set up: they open a component or send a request.
import { toast, toastFailure, toastSuccess, toastUnsupported } from '@/common/ui/toast'
import { buttonSettings, isPermitted, NOT_PERMITTED, type ButtonSettings } from '../../types/button'
import type { BusinessRecord } from '../../types/record'
import { confirmAction, type Action, type Press } from '../action'
import { passesBeforeRequest, sendAfterRequest, sendButtonRequest } from '../buttonRequests'
import { embedNamed } from '../embeds'
import type { MenuTarget } from '../recordTarget'

const OPENS_COMPONENT = '1'
const SENDS_REQUEST = '2'
const STYLE_PAGE = 'StyleNavigation'

function openComponent({ target, panels }: Press<MenuTarget>, params: ButtonSettings, inDialog = false) {
  const { menuId } = target
  panels.open({
    component: embedNamed(params.componentName),
    frame: inDialog ? 'dialog' : 'page',
    props: (close) => ({
      objectParam: { ...params, menuId },
      menuId,
      onClose: close,
      onRefresh: () => target.after?.('componentChanged'),
    }),
  })
}

/** Asks, sends, and says how it went. True when the server has carried it out. */
async function sendConfirmed({ button, target, send }: Press<MenuTarget>, ids: object): Promise<boolean> {
  if (!(await confirmAction(`确定${button.buttonName}吗？`))) return false
  const params = { ...ids, menuId: target.menuId }
  const isDone = (await send(sendButtonRequest(button, button.bindRequestMethod, params))) === 'accepted'
  if (isDone) toastSuccess('操作成功')
  return isDone
}

function openForRecord(press: Press) {
  const settings = buttonSettings(press.button)
  if (!settings?.componentName) return
  if (settings.componentName === STYLE_PAGE || settings.getStyleUrl) return toastUnsupported()
  const { record } = press.target
  const subject = {
    businessId: record.id,
    businessIds: record.id,
    businessData: record,
    businessDatas: [record],
  }
  openComponent(press, { ...settings, ...subject, optType: 'one' }, settings.mAlertType === '2')
}

async function sendForRecord(press: Press) {
  const { button, target } = press
  const { id } = target.record
  const ids = target.place === 'row' ? { businessId: id, businessIds: id } : { businessIds: id }
  if (!(await sendConfirmed(press, ids))) return
  sendAfterRequest(button, target)
  await press.send(target.reload())
}

export const runConfigured: Action = async (press) => {
  const { button, target } = press
  if (!(await press.send(passesBeforeRequest(button, target))) || press.hasMovedOn()) return
  if (button.buttonType === OPENS_COMPONENT) openForRecord(press)
  if (button.buttonType === SENDS_REQUEST) await sendForRecord(press)
}

function openForBatch(press: Press<MenuTarget>, subject: object) {
  const settings = buttonSettings(press.button)
  if (!settings?.componentName) return
  if (settings.componentName === STYLE_PAGE) return toastFailure('暂不支持此功能')
  if (settings.getStyleUrl) return toastFailure('暂无批量')
  openComponent(press, { ...settings, ...subject, optType: 'batch' })
}

/** A batch has no before and no after request. */
export async function runConfiguredBatch(press: Press<MenuTarget>, rows: readonly BusinessRecord[]) {
  const { button } = press
  if (!rows.length) return toast('请选择处理项！')
  if (!isPermitted(button)) return toastFailure(NOT_PERMITTED)
  // The backend expects a comma after the last id too.
  const businessIds = rows.map(({ id }) => `${id},`).join('')
  if (button.buttonType === OPENS_COMPONENT) openForBatch(press, { businessIds, businessDatas: rows })
  if (button.buttonType === SENDS_REQUEST) await sendConfirmed(press, { businessIds })
}
