// Scenes for extreme cases: with very many nodes, for a very large screen, and with malicious content.
import { button, line, mainButton, menu, menuInMergeNode, node, type SceneSeed } from './drawing'

/**
 * These names double as keys, because `menu` and `line` both derive ids from them with `idOf`. The
 * longest one in use, `第150步`, has 5 characters, so the number stays within the 8 characters that
 * count and no two steps get the same id.
 */
const stage = (index: number) => `第${index + 1}步`
/**
 * Sets where a row ends. With 10 columns, index 23 gives column 3 and row 2, so the node is at
 * [720, 360]. Nodes of 180 by 90 on a grid of 240 by 180 leave gaps of 60 and 90.
 */
const COLUMNS = 10

/** Creates `count` menus in rows. A line connects each menu to the next one. */
const steps = (count: number) => ({
  options: { scale: 0.3 },
  layoutNodeList: Array.from({ length: count }, (_, index) =>
    menu('menu-milestone', stage(index), [(index % COLUMNS) * 240, Math.floor(index / COLUMNS) * 180], {
      dataWidth: 180,
      dataHeight: 90,
    }),
  ),
  lineList: Array.from({ length: count - 1 }, (_, index) => line(stage(index), stage(index + 1))),
})

/**
 * All buttons in this file that need only a position or a name share this one object, so a change
 * to it reaches every one of them.
 */
const noView = { layoutNodeList: [], lineList: [], masterMenuId: '' }

/**
 * Buttons with unusual positions. `x` is a fraction of the canvas width. The last button has an `x` greater
 * than 1, so it is outside the canvas.
 */
const wideButtons = () =>
  [
    mainButton(0.1),
    button('客户资料', 0.25, noView),
    button('合同与回款', 0.4, noView),
    button('售后服务', 1.3, noView),
  ].map((node) => ({ ...node, options: { ...node.options, dataWidth: 100, dataHeight: 30 } }))

/**
 * Sets a flag on `window` if it is ever rendered as HTML. It has two forms because a `<script>`
 * inserted through `innerHTML` does not run, while the `onerror` of an image that fails to load
 * does. A check can then read `window.wasHarmed`.
 */
const ATTACK = '<img src="x" onerror="window.wasHarmed = true"><script>window.wasHarmed = true</script>'
/**
 * The host starts like a local address, but its domain is `evil.example`. A check that compares
 * only the start of the address would accept it, while one that compares the whole host does not.
 */
const lookAlike = 'https://business.localhost.evil.example/steal'

/**
 * All components are in one column at `left` 20, so callers must choose `top` values at least 80
 * apart. With link type '2', the scene below passes a plain name, `CustomForm`, in place of an
 * address.
 */
const component = (name: string, top: number, linkUrl: string, linkType = '1') =>
  node('third', name, [20, top], {
    dataWidth: 260,
    dataHeight: 80,
    linkType,
    linkUrl,
    tokenFlag: true,
    options: [],
  })

/**
 * The column starts at 320, which leaves 40 beside the components that end at 20 + 260 = 280. The
 * link type has no default, since the two links below need different ones.
 */
const link = (name: string, top: number, linkUrl: string, linkType: string) =>
  node('img', name, [320, top], {
    dataWidth: 160,
    dataHeight: 80,
    imgId: 'banner-visits',
    linkType,
    linkUrl,
    tokenFlag: true,
  })

/**
 * Spread first in an entry, so that the entry can replace a member. `scene-wall` does not use it
 * and therefore has no master menu.
 */
const scene = { erpSceneType: '7', masterMenuId: 'menu-customer' }

/**
 * The two hostile scenes differ only in their id and `businessType`. Their customer menu gets its
 * unsafe name through `more`, after `idOf` has used the plain `客户`, so the line at the end still
 * finds its source. The target of that line has no node on purpose, as its name says.
 */
export default [
  {
    ...scene,
    erpSceneId: 'scene-150',
    erpSceneName: '一百五十个节点',
    businessType: '2',
    drawing: steps(150),
  },
  { ...scene, erpSceneId: 'scene-15', erpSceneName: '十五个节点', businessType: '2', drawing: steps(15) },
  {
    erpSceneId: 'scene-wall',
    erpSceneType: '7',
    erpSceneName: '展厅大屏',
    businessType: '1',
    drawing: {
      options: { width: 1920, height: 1080 },
      layoutNodeList: [
        node('describe', '今日到访', [0, 0], { dataWidth: 300, dataHeight: 120 }),
        mainButton(0.1),
        button('明日预约', 0.16, {
          layoutNodeList: [
            node('describe', '上午三批，下午一批', [0, 0], { dataWidth: 300, dataHeight: 120 }),
          ],
          lineList: [],
        }),
      ],
      lineList: [],
    },
  },
  {
    ...scene,
    erpSceneId: 'scene-buttons',
    erpSceneName: '四个视图',
    businessType: '2',
    drawing: { layoutNodeList: [menu('menu-customer', '客户', [0, 0]), ...wideButtons()], lineList: [] },
  },
  ...['1', '2'].map((businessType) => ({
    ...scene,
    erpSceneId: `scene-hostile-${businessType}`,
    erpSceneName: '不可信的视图',
    businessType,
    drawing: {
      options: { scale: 0.7 },
      layoutNodeList: [
        menu('menu-customer', '客户', [20, 20], {}, { name: `客户${ATTACK}`, describe: ATTACK }),
        node('describe', `说明${ATTACK}`, [320, 20], { dataWidth: 160, dataHeight: 80 }),
        node('merge', '聚合', [320, 440], {
          dataWidth: 200,
          dataHeight: 160,
          menuList: [{ ...menuInMergeNode('menu-visit', '拜访记录'), name: ATTACK }],
        }),
        component('脚本地址', 200, 'javascript:window.wasHarmed=true'),
        component('冒充网关', 320, lookAlike),
        component('全局组件', 440, 'CustomForm', '2'),
        link('脚本链接', 200, 'javascript:window.wasHarmed=true', '2'),
        link('冒充链接', 320, `${lookAlike}?ticket=#{token}`, '1'),
        node(
          'histogram',
          '带提示的图',
          [20, 560],
          {
            dataWidth: 260,
            dataHeight: 160,
            option: {
              title: { text: '柱状图', link: 'javascript:window.wasHarmed=true' },
              tooltip: { show: true, formatter: ATTACK, alwaysShowContent: true },
              toolbox: { feature: { dataView: { show: true, optionToContent: ATTACK } } },
              xAxis: { type: 'category', data: [ATTACK] },
              yAxis: { type: 'value' },
              series: [{ type: 'bar', data: [3] }],
            },
          },
          { type: 'screen' },
        ),
        mainButton(),
        button(`按钮${ATTACK}`, 0.3, noView),
      ],
      lineList: [line('客户', '不存在的节点')],
    },
  })),
] satisfies SceneSeed[]
