import { toast, toastUnsupported } from '@/common/ui/toast'
import { buttonSettings } from '../../types/button'
import type { BusinessRecord } from '../../types/record'
import { MISCONFIGURED, type Press } from '../action'
import { hasBrokenSettings } from '../buttonRequests'
import { embedNamed } from '../embeds'
import type { MenuTarget } from '../recordTarget'

/** The records that the component is about. If it contains a form, the form can send any of these fields to the server. */
interface Subject {
  optType: 'one' | 'batch'
  businessIds: string
  businessDatas: BusinessRecord[]
  businessId?: string
  businessData?: BusinessRecord
}

/** Opens the component that an administrator has chosen for a button, for example a short form. */
export function openConfiguredComponent(
  { button, target, panels }: Press<MenuTarget>,
  subject: Subject,
): void {
  if (hasBrokenSettings(button)) return toast(MISCONFIGURED)
  const settings = buttonSettings(button)
  if (!settings?.componentName) return
  // The component would have to load a style page.
  if (settings.getStyleUrl) return toastUnsupported()
  const { menuId, route } = target
  panels.open({
    component: embedNamed(settings.componentName),
    frame: subject.optType === 'one' && settings.mAlertType === '2' ? 'dialog' : undefined,
    props: (close) => ({
      objectParam: { instantRoute: route, ...settings, ...subject, menuId },
      menuId,
      onClose: close,
      onRefresh: () => target.reloadAfter?.('recordMayHaveChanged'),
    }),
  })
}
