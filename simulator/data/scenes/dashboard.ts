// A dashboard: a scene in which each menu loads its records itself, page by page. (In most scenes, the
// records are loaded together with the scene.) The menus show all three layouts of a list.
import { columns, menu, node, type SceneSeed } from './drawing'

const titles = columns({
  'input_subject:130': '跟进事项',
  'date_due:100': '跟进日期',
  'identity_id:80': '登记人',
  'create_date:130': '登记时间',
})

const alone = (...[menuId, name, at, options]: Parameters<typeof menu>) =>
  menu(menuId, name, at, { dataWidth: 330, dataHeight: 190, ...options }, { nodeType: 'alonemenu' })

export default [
  {
    erpSceneId: 'view-unit-3',
    erpSceneName: '设备全生命周期',
    erpSceneType: '4',
    businessType: '2',
    bindApplicationId: 'app-sales',
    drawing: {
      options: { scale: 0.8 },
      layoutNodeList: [
        alone('menu-followUp', '跟进提醒', [20, 20], { titleColumn: titles, hideOrderNum: false }),
        alone('menu-followUp', '跟进卡片', [20, 300], {
          titleColumn: titles.slice(0, 2),
          layoutType: 'card',
        }),
        alone('menu-followUp', '跟进清单', [20, 560], { hideOrderNum: false }),
        alone('menu-change', '变更单', [20, 820]),
        node('img', '现场照片', [20, 1000], { dataWidth: 330, dataHeight: 160, imgId: 'banner-visits' }),
        node('third', '最近处理', [20, 1220], {
          dataWidth: 330,
          dataHeight: 200,
          linkType: '2',
          linkUrl: 'RecueillirRecently',
          options: [],
        }),
      ],
      lineList: [],
    },
  },
] satisfies SceneSeed[]
