// Parts that several samples share: options for cards with buttons, links to scripts, and the list of planned
// inspections.
import { ACCENT, GREY, IN_POPUP, pageLink } from '../data/stylePages/customers/pieces'
import { padded } from '../data/stylePages/feed/pieces'
import { fromSource, item, source } from './design'

/**
 * Returns a link that runs a script of the page. The script receives the named fields of the tapped record.
 */
export const scriptLink = (functionKey: string, ...fieldNames: string[]) => ({
  type: '4',
  functionKey,
  parameter: fieldNames.map((key) => ({ key, model: key })),
})

export const CARD_BOX = {
  ...padded(12, 14),
  marginTop: 12,
  marginLeft: 12,
  marginRight: 12,
  borderRadius: 10,
  backgroundColor: '#ffffff',
}

export const CARD_LINES = {
  dynamicFlag: true,
  dynamic: { paddingTop: 4 },
  dynamicField: {
    showLabel: true,
    labelColor: GREY,
    labelFontSize: 14,
    fontSize: 14,
    marginTop: 4,
    wrapLine: true,
  },
}

export const CARD = {
  ...CARD_LINES,
  listStyle: CARD_BOX,
  titleShow: true,
  title: { fontSize: 16, fontWeight: 600 },
}

export const textButtonOptions = (name: string, link: object) => ({
  textBtnShow: true,
  textBtn: { name, link, fontSize: 14, fontColor: ACCENT, paddingLeft: 8, paddingTop: 4, paddingBottom: 4 },
})

export const TO_DEVICE = {
  ...pageLink('style-device', IN_POPUP),
  parameter: ['equipmentId', 'code'].map((key) => ({ key, model: key })),
}

/**
 * Creates a data source that changes the inspection plan. Its request is only sent when a script asks for it.
 */
export const inspectionActionSource = (key: string) =>
  source(key, `/portal/auth/inspection/${key}`, { method: 'POST', auto: false })

const PLAN_ACTIONS = { hasten: '已改到今天', remove: '已删除', finish: '已完成检验' }

/**
 * Returns the data sources and scripts that the buttons of `inspectionCardList` need. After each change, the
 * data sources in `reloadedSources` are reloaded.
 */
export const inspectionSourcesAndScripts = (reloadedSources: string[]) => ({
  sources: Object.keys(PLAN_ACTIONS).map(inspectionActionSource),
  scripts: Object.entries(PLAN_ACTIONS).map(([key, success]) => {
    const tips = JSON.stringify({ success, error: '操作失败，请重试' })
    return {
      key,
      func: `this.callSendRequest('${key}', params, ${tips}, ${JSON.stringify(reloadedSources)})`,
    }
  }),
})

/**
 * Creates a list with a card for each planned inspection. The cards have buttons for finishing the
 * inspection, moving it to today, and deleting it.
 */
export const inspectionCardList = (itemLink?: object) =>
  item('list_card', 'plans', {
    ...fromSource('plans'),
    ...CARD,
    ...textButtonOptions('完成', scriptLink('finish', 'id')),
    dataSourceKey: 'plans',
    showNoData: true,
    itemLink,
    staticList: { title: { model: 'name' }, createDate: { model: 'day' }, userPhoto: { model: 'userPhoto' } },
    userPhotoShow: true,
    userPhoto: { width: 38, height: 38, borderRadius: 19 },
    createDateShow: true,
    createDate: {
      labelName: '计划',
      fontSize: 12,
      fontColor: GREY,
      labelFontSize: 12,
      labelColor: GREY,
      labelMarginRight: 4,
    },
    editBtnShow: true,
    editBtn: { link: scriptLink('hasten', 'id') },
    deleteBtnShow: true,
    deleteBtn: { link: scriptLink('remove', 'id') },
    dynamicList: {
      list: [
        { label: '检验类别：', model: 'kind' },
        { label: '所在车间：', model: 'workshopName' },
        { label: '安排人：', model: 'userName' },
      ],
    },
  })
