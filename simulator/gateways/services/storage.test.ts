import { expect, test } from 'vitest'
import { identityPhotoUrl, storageImageUrl, unitLogoUrl } from '@/common/storage/fileAddresses'
import { DEFAULT_IDENTITY, peopleOfUnit } from '../../world/people'
import { allUnits, COMPANY } from '../../world/units'
import { createBackend, type Backend } from '../backend'
import { gatewayUrl, type GatewayName } from '../hosts'

const at = (gateway: GatewayName) => gatewayUrl(gateway, 1)
const statusOf = async (backend: Backend, url: string) => (await backend.fetch(new Request(url))).status

test.each([
  ['business', 'image/png', [200, 404, 404]],
  ['business', 'audio/x-wav', [200, 404, 200]],
  ['registry', 'image/png', [200, 200, 200]],
] as const)(
  'only files uploaded to the registry can be loaded through every gateway (uploaded to %s, type %s: %j)',
  async (to, fileType, statuses) => {
    const backend = createBackend()
    const upload = new Request(`${at(to)}/storage/auth/upload/stream`, {
      method: 'POST',
      headers: { Authorization: backend.loginInfo(DEFAULT_IDENTITY, 1)?.token ?? '' },
      body: JSON.stringify({ fileType, fileName: 'a', data: 'QUJD' }),
    })
    const { data: fileId } = (await (await backend.fetch(upload)).json()) as { data: string }
    const urls = (['business', 'unit2', 'registry'] as const).map((from) => storageImageUrl(at(from), fileId))
    expect(await Promise.all(urls.map((url) => statusOf(backend, url)))).toEqual(statuses)
  },
)

test("the simulated server returns every unit's logo and every employee's photo", async () => {
  const backend = createBackend()
  const urls = [
    ...allUnits(backend.db).map(({ enterpriseId }) => unitLogoUrl(at('registry'), enterpriseId)),
    ...peopleOfUnit(backend.db, COMPANY).map(({ identityId }) =>
      identityPhotoUrl(at('registry'), identityId),
    ),
  ]
  for (const url of urls) expect(await statusOf(backend, url), url).toBe(200)
})
