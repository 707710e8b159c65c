import { expect, test } from 'vitest'
import { hostMessageForLink, hostMessageForRecord, type RecordTap } from './hostMessages'
import { handleDynamic } from './linkParameters'
import type { RecordLinkOptions, StyleLink } from './styleLink'

const page: RecordTap['page'] = {
  objectParam: { menuId: 'of-page' },
  config: { initParams: { detailsLink: [{ menuId: 'page-menu', componentId: 'page-style' }] } },
  getDataSourceParams: (key) => (key === 'orders' ? { state: 'open' } : {}),
}
const params = { a: 1 }
const app = { componentId: 'app' }

test.each<[StyleLink, string?, object?]>([
  [{ type: '1', applicationList: [app, {}] }, 'toSysApp', { jumpType: '3', appData: app, params }],
  [
    { type: '2', staticUrl: 'https://a.test', jumpType: '1' },
    'toOutUrl',
    { jumpType: '1', url: 'https://a.test', params },
  ],
  [{ type: '3', componnetName: 'ShareForm' }, 'toComponents', { componnetName: 'ShareForm', params }],
  [{ type: '6', loadType: '2', loadPath: 'Scan' }, 'toRouter', { loadType: '2', loadPath: 'Scan', params }],
  [{ type: '6', prjId: 'mobile', prjRouter: '/a' }, 'toRouter', { prjId: 'mobile', prjRouter: '/a', params }],
  [{ type: '1', applicationList: [] }],
  [{ type: '1', applicationList: '' }],
  [{ type: '2' }],
  [{ type: '6', loadType: '2', prjId: 'mobile', prjRouter: '/a' }],
  [{ type: '5', staticUrl: 'https://a.test' }],
])('a link opens the application, web page or screen from its settings: %j, %s', (link, type?, payload?) => {
  expect(hostMessageForLink(link, params, '3')).toEqual(type && { type, payload })
})

test('link parameters can come from the page, a fixed value, a data source or the tapped item', () => {
  const parameters = [
    { key: 'page', paramsType: '2', model: 'menuId' },
    { key: 'fixed', paramsType: '3', model: 'yes' },
    { key: 'source', paramsType: '4', datasource: 'orders', model: 'state' },
    { key: 'unknown', paramsType: '4', datasource: 'gone', model: 'state' },
    { key: 'item', paramsType: '1', model: 'id' },
  ]
  const item = { id: 7 }
  expect(handleDynamic(item, parameters, page)).toStrictEqual({
    page: 'of-page',
    fixed: 'yes',
    source: 'open',
    item: 7,
  })
  expect(handleDynamic(item, [], page)).toBe(item)
})

const fields = {
  apps: [app],
  units: [{ id: 'unit-2', name: '校友会' }],
  site: 'https://b.test',
  owners: [{ identityId: 'a' }, { identityId: 'b' }],
  none: [],
}
const tapOn = (options: RecordLinkOptions, businessData = JSON.stringify(fields)) =>
  hostMessageForRecord({
    record: { id: 'r1', businessData },
    options: { showDetails: true, jumpType: '1', ...options },
    model: { instantRoute: 'news', menuId: 'menu-news' },
    page,
  })
const detail = { jumpType: '1', businessId: 'r1', instantRoute: 'news', menuId: 'menu-news' }
const owners = [
  { key: 'who', model: { model: 'owners', type: 'user' } },
  { key: 'plain', model: 'site' },
]

test.each<[RecordLinkOptions, string?, object?]>([
  [
    { detailsLinkType: '2', detailsJumpType: '3' },
    'toBusinessDetails',
    { ...detail, linkType: '2', jumpType: '3' },
  ],
  [
    { detailsLink: [{ componentId: 's', menuId: 'other' }] },
    'toBusinessDetails',
    { ...detail, styleId: 's' },
  ],
  [{ initDataType: '4' }, 'toBusinessDetails', { ...detail, menuId: 'page-menu', styleId: 'page-style' }],
  [
    { detailsLinkType: '3', detailsLinkModel: 'apps', detailsLinkParameter: ['site'] },
    'toSysApp',
    { appData: app, params: { site: fields.site } },
  ],
  [
    { detailsLinkType: '4', detailsLinkModel: 'units' },
    'toEnterprise',
    { enterpriseId: 'unit-2', enterpriseName: '校友会' },
  ],
  [
    { detailsLinkType: '5', detailsLinkModel: 'site' },
    'toOutUrl',
    { jumpType: '1', url: fields.site, params: {}, isFromRecord: true },
  ],
  [
    { detailsLinkType: '6', linkLoadType: '2', loadPath: 'Scan', parameter: owners },
    'toRouter',
    { loadType: '2', loadPath: 'Scan', params: { who: 'a,b', plain: '' } },
  ],
  [{ detailsLinkType: '2', showDetails: false }],
  [{ detailsLinkType: '1', detailsLink: [] }],
  [{ detailsLinkType: '3', detailsLinkModel: 'none' }],
  [{ detailsLinkType: '4', detailsLinkModel: 'site' }],
  [{ detailsLinkType: '5', detailsLinkModel: 'missing' }],
])('a tap on a record opens the link that is set for the list: %j, %s', (options, type?, payload?) => {
  expect(tapOn(options)).toEqual(type && { type, payload })
})

test('a tap on a record opens nothing if its values are not valid JSON', () => {
  expect(tapOn({ detailsLinkType: '2' }, '{broken')).toBeUndefined()
})

test("a page that is opened from a record gets only a copy of the record's values", () => {
  const record = { id: 'r1', businessData: JSON.stringify(fields) }
  const options = { showDetails: true, detailsLinkType: '3', detailsLinkModel: 'apps' }
  const tap = () =>
    hostMessageForRecord({ record, options: { ...options, detailsLinkParameter: ['owners'] }, page })
  const given = tap()?.payload as { params: { owners: object[] } }
  given.params.owners.pop()
  expect(tap()).toMatchObject({ payload: { params: { owners: fields.owners } } })
})
