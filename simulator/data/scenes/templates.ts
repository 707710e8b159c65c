// Templates for scenes. `data/sceneTemplates.ts` says who owns them and who has used them recently.
import { APPLICATION_ID } from '../menus/sampleMenu'
import bigScreen from './bigScreen'
import customerView from './customerView'
import type { SceneSeed } from './drawing'
import guides from './guides'
import orderView from './orderView'

/**
 * Must be spread after the source scene, so that its application replaces the one the scene is
 * bound to.
 */
const template = { templateFlag: '1', bindApplicationId: APPLICATION_ID }

/**
 * Only the first scene of each list becomes a template, so the order in those files matters. In
 * `orderView`, the later entries have no drawing or a broken one.
 */
const [screen] = bigScreen
const [guide] = guides
const [view] = customerView
const [purchase] = orderView

/**
 * Ids and names come after both spreads, otherwise a template would keep the id of its source. The
 * last two templates share the drawing of `purchase` and replace its type '3' with '2'.
 */
export default [
  {
    ...screen,
    ...template,
    erpSceneId: 'template-screen',
    erpSceneName: '运营大屏模板',
    erpSceneDesc: '五种图表和全部大屏组件',
    partyType: '2',
  },
  {
    ...guide,
    ...template,
    erpSceneId: 'template-guide',
    erpSceneName: '业务导览模板',
    erpSceneDesc: '从客户到订单的步骤',
    partyType: '2',
  },
  {
    ...view,
    ...template,
    erpSceneId: 'template-view',
    erpSceneName: '客户往来模板',
    erpSceneType: '2',
    partyType: '1',
  },
  ...[
    ['template-purchase', '采购与入库模板', '从请购到验收入库的单据'],
    ['template-device', '设备全生命周期模板', '从采购、安装、维保到报废'],
  ].map(([erpSceneId = '', erpSceneName, erpSceneDesc]) => ({
    ...purchase,
    ...template,
    erpSceneId,
    erpSceneName,
    erpSceneDesc,
    erpSceneType: '2',
    partyType: '2',
  })),
] satisfies SceneSeed[]
