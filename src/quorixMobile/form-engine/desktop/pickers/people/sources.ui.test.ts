import { prepareMainModule } from '@testing/mainModule'
import { expect, test } from 'vitest'
import { organTreeSource, peopleSource } from './sources'

// Each of these addresses returns different people: those of a directory, or those whom the user may see.
const TREE = '/basic/auth/business/user/queryBusinessTree'
const ORGAN_USER = '/basic/auth/user/organuser'
const CONTACTS = '/basic/auth/user/contacts'
const staff = { dataSource: '0001', enterpriseId: 'unit-1' }
const keyword = '张敏'
const level = { ...staff, organId: 'organ-sales' }

test.each([
  [
    'people of a form',
    () => peopleSource({ outPermit: true }),
    [
      { path: TREE, body: { ...level, queryType: '2', withAuth: false } },
      { path: TREE, body: { ...staff, keyword, queryType: '2', withAuth: false } },
    ],
  ],
  [
    'people of a scene',
    () => peopleSource({ source: 'scene', dataSource: '0004' }),
    [
      { path: `${ORGAN_USER}/getUserOrganTree/organ-sales`, query: {} },
      { path: `${CONTACTS}/searchUser`, query: { keyword } },
    ],
  ],
  [
    'all people of a scene',
    () => peopleSource({ source: 'scene', outPermit: true }),
    [
      { path: `${ORGAN_USER}/getUserOrganTreeWithoutPermit/organ-sales`, query: {} },
      { path: `${CONTACTS}/searchUserWithoutPermission`, query: { keyword } },
    ],
  ],
  [
    'organisations of a form',
    () => organTreeSource({}),
    [{ path: TREE, body: { ...level, queryType: '1', organType: '' } }],
  ],
  [
    'organisations of a scene',
    () => organTreeSource({ source: 'scene', dataSource: '0004' }),
    [{ path: `${ORGAN_USER}/getUserOrganTree/organ-sales`, query: { organType: '' } }],
  ],
])(
  'the server gets the correct request for a list of people or organisations: %s',
  async (_, sourceOf, requests) => {
    const { backend } = prepareMainModule()
    const source = sourceOf()
    const before = backend.requests.length
    await source.loadLevel({ id: 'organ-sales', name: '销售部' })
    if ('find' in source) await source.find(keyword)
    const sent = backend.requests
      .slice(before)
      .map(({ path, query, body }) => (body ? { path, body } : { path, query }))
    expect(sent).toEqual(requests)
  },
)
