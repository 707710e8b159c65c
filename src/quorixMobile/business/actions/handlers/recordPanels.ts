// Buttons that only open a panel about the record. Each panel is a global component.
import type { StatusMap } from '../../core/statusView'
import type { Action } from '@/quorixMobile/foundation/actions/action'
import type { ActionPanels } from '@/quorixMobile/foundation/actions/panels/useActionPanels'
import { ownMenuId, type Outcome, type RecordTarget } from '@/quorixMobile/foundation/actions/recordTarget'

const recordProps = ({ route, record }: RecordTarget) => ({ instantRoute: route, businessId: record.id })

export const openForm =
  (component: 'PublishForm' | 'RemindForm', outcome: Outcome): Action =>
  ({ target, panels }) =>
    panels.open({
      component,
      props: (close) => ({
        ...recordProps(target),
        goBack: close,
        saveCallback() {
          close()
          target.after?.(outcome)
        },
      }),
    })

export const showReaders: Action = ({ target, panels }) =>
  panels.open({
    component: 'ReadUser',
    props: (close) => ({ ...recordProps(target), menuId: target.menuId, onClose: close }),
  })

export const showDataView: Action = ({ target, panels }) =>
  panels.open({
    component: 'FlowDataView',
    title: '数据视图',
    props: () => ({ ...recordProps(target), iscomponent: true }),
  })

function payBusinessInfo(target: RecordTarget) {
  const { id, keywordValue, applicationId } = target.record
  return { businessId: id, businessName: keywordValue, applicationId, moduleId: ownMenuId(target) }
}

export const showPayOrders: Action = ({ target, panels }) =>
  panels.open({
    component: 'PayOrderList',
    props: (close) => ({ businessInfo: payBusinessInfo(target), onClose: close }),
  })

export const createReceipt: Action = ({ target, panels }) =>
  panels.open({
    component: 'CreateOrderDetail',
    props: (close) => ({
      businessInfo: { ...payBusinessInfo(target), instantRoute: target.route },
      onClose: close,
      onConfirm: close,
    }),
  })

export const editStatus = (panels: ActionPanels, target: RecordTarget, statusMap: StatusMap) =>
  panels.open({
    component: 'UpBusinessStatus',
    frame: 'sheet',
    props: (close) => ({
      ...recordProps(target),
      menuId: target.menuId,
      objectParams: statusMap,
      onClose: close,
      onSaveAfter() {
        close()
        target.reload()
      },
    }),
  })
