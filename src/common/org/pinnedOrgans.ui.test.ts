import { installShell } from '@testing/shell'
import { expect, test } from 'vitest'
import { pinOrgan, readPinnedOrgans, unpinOrgan, type PinnedOrgan } from './pinnedOrgans'

const alumni = { enterpriseId: 'unit-2', dataSource: '0004' }

const pinned = (id: string, directory = alumni): PinnedOrgan => ({
  ...directory,
  id,
  organName: `${id}届`,
  businessGatewayUrl: 'http://unit2.test',
})

test('pinning or unpinning one organisation keeps all other pinned organisations', async () => {
  const others = [
    pinned('a', { ...alumni, enterpriseId: 'unit-4' }),
    pinned('a', { ...alumni, dataSource: '0005' }),
  ]
  const storage = new Map<string, unknown>([['user-1_topOrganList', [...others, pinned('a')]]])
  installShell(undefined, storage)

  await Promise.all([
    pinOrgan('user-1', pinned('b')),
    unpinOrgan('user-1', alumni, 'a'),
    pinOrgan('user-1', pinned('b')),
  ])
  expect(storage.get('user-1_topOrganList')).toEqual([...others, pinned('b')])
  expect(await readPinnedOrgans('user-1', alumni)).toEqual([pinned('b')])
})
