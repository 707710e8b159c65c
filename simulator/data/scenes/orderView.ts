// Three scenes with unusual data. The first one has an old format: without options, and without a button for
// the main view. The second one has not been drawn yet. The third one contains broken JSON.
import { button, line, menu, type SceneSeed } from './drawing'

const old = ({ options: { titleColumn }, ...node }: ReturnType<typeof menu>) => ({
  ...node,
  options: titleColumn?.length ? { titleColumn } : undefined,
})

export default [
  {
    erpSceneId: 'view-unit-2',
    erpSceneName: '采购与入库',
    erpSceneType: '3',
    businessType: '2',
    masterMenuId: 'menu-order',
    bindApplicationId: 'app-sales',
    drawing: JSON.stringify({
      layoutNodeList: [
        old(menu('menu-order', '订单', [40, 60])),
        old(menu('menu-acceptance', '验收单', [40, 260])),
        button('客户一侧', 0.03, {
          layoutNodeList: [
            menu('menu-customer', '客户', [40, 60]),
            menu('menu-visit', '拜访记录', [40, 260]),
          ],
          lineList: [line('客户', '拜访记录')],
          masterMenuId: 'menu-customer',
        }),
      ],
      lineList: [line('订单', '验收单')],
    }),
  },
  {
    erpSceneId: 'scene-empty',
    erpSceneName: '还没有画的视图',
    erpSceneType: '2',
    businessType: '2',
    masterMenuId: 'menu-customer',
  },
  {
    erpSceneId: 'scene-broken',
    erpSceneName: '损坏的视图',
    erpSceneType: '2',
    businessType: '2',
    masterMenuId: 'menu-customer',
    drawing: '{"layoutNodeList":[',
  },
] satisfies SceneSeed[]
