// Records that belong to a record: its children, and its comments, reports and the like.
import { toast } from '@/common/ui/toast'
import { buttonSettings } from '@/quorixMobile/foundation/types/button'
import type { RelatedMenu } from '@/quorixMobile/foundation/types/menu'
import type { RelationRequest, RelationType } from '../../relations/relationRequest'
import { MISCONFIGURED, type Action } from '@/quorixMobile/foundation/actions/action'
import type { ActionPanels } from '@/quorixMobile/foundation/actions/panels/useActionPanels'
import type { Outcome, RecordTarget } from '@/quorixMobile/foundation/actions/recordTarget'

/** As `dataSource` of a link: the linked item is a business record. */
const FROM_RECORD = '3'

export const addFeedback =
  (relationType: RelationType): Action =>
  ({ target, panels }) =>
    panels.open({
      component: 'AddRelation',
      props: () => ({ onSaveAfter: () => target.after?.('feedbackAdded') }),
      start(page: { open(request: RelationRequest): void }) {
        const assembleParams = { businessId: target.record.id, dataSource: FROM_RECORD }
        page.open({ relationType, menuId: target.menuId, assembleParams })
      },
    })

export function addChild(
  panels: ActionPanels,
  target: RecordTarget,
  menuId: string | null | undefined,
  outcome: Outcome = 'childAdded',
) {
  if (!menuId) return toast(MISCONFIGURED)
  panels.open({
    component: 'ApplicationAdd',
    props: (close) => ({
      menuId,
      parentBusinessId: target.record.id,
      parentMenuId: target.menuId,
      instantRoute: target.route,
      bottomButtonLayout: target.bottomButtonLayout,
      cancel: close,
      handleFormSaveAfter() {
        close()
        target.after?.(outcome)
      },
    }),
  })
}

export const addChildOfSettings: Action = ({ button, target, panels }) =>
  addChild(panels, target, buttonSettings(button)?.menuId, button.flowFlag ? 'flowStepAdded' : 'childAdded')

/** This button's settings text is the menu's id itself. */
export const addRelatedRecord: Action = ({ button, target, panels }) =>
  addChild(panels, target, button.buttonArgs)

export const showRelatedMenus: Action = ({ target, panels }) => {
  const showList = ({ relationMenuId }: RelatedMenu) =>
    panels.open({
      component: 'FormListComponent',
      props: (close) => ({
        menuId: relationMenuId,
        parentBusinessId: target.record.id,
        resources: 'component',
        onCancel: close,
      }),
    })
  panels.open({
    component: 'ShowMoreRelation',
    props: () => ({
      menuId: target.menuId,
      onShowListClick: showList,
      onMoreOptClick: ({ relationMenuId }: RelatedMenu) => addChild(panels, target, relationMenuId),
    }),
    start: (sheet: { openOpt(): void }) => sheet.openOpt(),
  })
}
