// Parts for the style pages about customers. Other sample pages use them, too.
import type { ItemOptions, StyleDefinition, StyleWidget } from '@/quorixMobile/style-view/core/types'
import type { AppEntry } from '@/quorixMobile/style-view/host/rules/payloads'
import { card, column, grid, item } from '../../../styleGallery/design'

/** Colours that depend on the theme of the phone. */
export const ACCENT = 'var(--theme-strong)'
export const TINT = 'var(--wq-common-color-9)'
export const ON_TINT = 'var(--wq-common-color--2)'
export const GREY = '#6b717a'
export const IN_POPUP = '3'

export const appLink = (entry: AppEntry, jumpType = '1') => ({
  type: '1',
  jumpType,
  applicationList: [entry],
})

/**
 * Creates a link to something that is built into the app, for example to the page for sharing ("StyleShare").
 */
export const systemLink = (loadPath: string) =>
  appLink({ componentSkipOpenType: '4', componentSkipArgs: { loadPath } })

/** Creates a link to another style page. */
export const pageLink = (componentId: string, jumpType?: string) =>
  appLink({ componentType: '6', componentId }, jumpType)

export const text = (model: string, staticField: string, options?: ItemOptions) =>
  item('text', model, { staticField, fontSize: 14, fontColor: '#1f2329', ...options })

/**
 * Creates an icon. If `options` has a `url`, users can tap the icon, and a screen reader reads out its
 * `name`.
 */
export const glyph = (
  model: string,
  iconName: string,
  options?: ItemOptions,
  name?: string,
): StyleWidget => ({
  ...item('icon', model, {
    fontIcon: true,
    iconName,
    fontSize: 22,
    fontColor: ACCENT,
    justify: 'center',
    align: 'center',
    isTurn: Boolean(options?.url),
    ...options,
  }),
  name,
})

export const fieldToShow = (model: string | string[], look?: object) => ({ type: '1', model, ...look })

/**
 * A link that leaves the page or closes the popup. It only works if the page has a script with the name
 * "back".
 */
const BACK = { type: '4', functionKey: 'back' }

/**
 * When the user taps the caption of an icon, this script acts as if the user had tapped the icon. This is
 * necessary because only icons can start the actions of a record's buttons.
 */
const PRESS_ICON = { key: 'pressIcon', func: 'this.getComponent(params.icon).clickIconJump()' }
const pressing = (icon: string) => ({
  type: '4',
  functionKey: PRESS_ICON.key,
  parameter: [{ key: 'icon', paramsType: '3', model: icon }],
})

export function topBar(title: string, right: StyleWidget[], backgroundColor = ACCENT) {
  const middle = { flex: true, align: 'center', justify: 'center', height: 46, heightUnit: 'px' }
  const white = { fontColor: '#ffffff' }
  const columns = [
    column([], { topArea: true }),
    column([glyph('back', 'arrow-left', { ...white, url: BACK }, '返回')], { ...middle, span: 3 }),
    column([text('title', title, { ...white, fontSize: 17, fontWeight: 600 })], { ...middle, span: 18 }),
    column(right, { ...middle, span: 3 }),
  ]
  return grid('top', columns, { backgroundColor })
}

/**
 * Like `topBar`, but the bar stays at the top of the screen while the page scrolls. Also adds an empty area
 * of the same height, because the bar would otherwise cover the start of the page.
 */
export function pinnedBar(title: string, right: StyleWidget[], backgroundColor?: string): StyleWidget[] {
  const bar = topBar(title, right, backgroundColor)
  const options = { ...bar.options, fixed: '1', fixedPosition: 'top', width: 100, widthUnit: '%', zIndex: 10 }
  const place = grid('topPlace', [
    column([], { topArea: true }),
    column([], { height: 46, heightUnit: 'px' }),
  ])
  return [{ ...bar, options }, place]
}

export const bottomArea = grid('bottom', [column([], { bottomArea: true })], { marginTop: 12 })

/** Creates a page with its own title bar. In this bar users can leave the page or share it. */
export const titledPage = (
  title: string,
  list: StyleWidget[],
  config?: StyleDefinition['config'],
): StyleDefinition => ({
  list: [
    topBar(title, [
      glyph('share', 'share-o', { fontColor: '#ffffff', url: systemLink('StyleShare') }, '分享'),
    ]),
    ...list,
    bottomArea,
  ],
  config: {
    ...config,
    eventScript: [{ key: 'back', func: 'return' }, PRESS_ICON, ...(config?.eventScript ?? [])],
  },
})

/** Creates a card with columns of equal width. Each column has an icon with its name below it. */
export function shortcuts(model: string, entries: [name: string, iconName: string, url: { type: string }][]) {
  const columns = entries.map(([name, iconName, url], index) => {
    const icon = glyph(`${model}_icon_${index}`, iconName, { fontSize: 26, url }, name)
    const look = { fontSize: 13, align: 'center', paddingTop: 6 }
    const caption = text(`${model}_name_${index}`, name, {
      ...look,
      url: url.type === '5' ? pressing(icon.model) : url,
    })
    return column([icon, caption], { span: 24 / entries.length })
  })
  return card(model, [grid(`${model}_row`, columns, { paddingTop: 16, paddingBottom: 14 })])
}

export const recordRows = (model: string, options: ItemOptions) =>
  item('portal_list', model, {
    listStyleType: '1',
    showUnderLine: '1',
    listBorderStyle: 'solid',
    listBorderColor: '#ebedf0',
    listPaddingTop: 12,
    listPaddingBottom: 12,
    listPaddingLeft: 14,
    listPaddingRight: 14,
    showDetails: true,
    detailsLinkType: '2',
    ...options,
  })

export const rowTitleField = (model: string) =>
  fieldToShow(model, { fontSize: 15, fontColor: '#1f2329', listShowNumber: 1, marginBottom: 6 })
export const rowNoteField = (model: string | string[]) =>
  fieldToShow(model, { fontSize: 13, fontColor: GREY, join: ' · ' })
export const rowTagField = (model: string) =>
  fieldToShow(model, {
    fontSize: 12,
    fontColor: ON_TINT,
    backgroundColor: TINT,
    borderRadius: 4,
    paddingTop: 2,
    paddingBottom: 2,
    paddingLeft: 6,
    paddingRight: 6,
  })

export const customerRows = (model: string, options: ItemOptions) =>
  recordRows(model, {
    fieldB: rowTitleField('input_name'),
    fieldC: rowTagField('select_status'),
    fieldD: rowNoteField(['radio_level', 'input_phone']),
    ...options,
  })

export const heading = (model: string, words: string) =>
  text(model, words, { fontSize: 16, fontWeight: 600, paddingTop: 14, paddingLeft: 14, paddingBottom: 2 })

/** Shows the name, the status and the note of the customer whose page this is. */
export const customerSummary = card('summary', [
  text('important', '★ 重点客户', {
    customHidden: true,
    customHiddenGetType: '4',
    customHiddenModel: "$item.radio_level == 'important'",
    fontSize: 13,
    fontColor: '#b25a00',
    paddingTop: 14,
    paddingLeft: 14,
    marginBottom: -8,
  }),
  item('portal_news', 'customer', {
    // No menu is given, so the widget loads the record that the page is about.
    loadType: '1',
    fieldB: fieldToShow('input_name', { fontWeight: 600 }),
    fieldC: fieldToShow(['select_status', 'input_phone'], {
      join: ' · ',
      fontSize: 14,
      fontColor: ACCENT,
      marginLeft: -5,
    }),
    fieldD: fieldToShow('textarea_note'),
    marginTop: 14,
    marginBottom: 14,
    marginLeft: 14,
    marginRight: 14,
  }),
])
