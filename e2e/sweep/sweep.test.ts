import { launcherGroups } from '@simulator/phone/home/launcher'
import { describe, inject } from 'vitest'
import { test as journey } from '../driver/journey'
import { inspect } from './inspect'
import { sharePhones } from './visit'

const test = journey.extend<{ phones: ReturnType<typeof sharePhones> }>({
  phones: [
    async ({ browser }, use) => {
      const phones = sharePhones({ browser, folders: inject('siteFolders') })
      await use(phones)
      await phones.close()
    },
    { scope: 'file' },
  ],
})

for (const { id, title, entries } of launcherGroups.filter((group) => group.entries.length)) {
  describe.concurrent(`${id} ${title}`, { timeout: 180_000 }, () => {
    for (const entry of entries) {
      test(entry.name, async ({ phones, expect }) => {
        const findings = await phones.visitEntry(entry, (visit) => inspect(visit, entry))
        expect(findings, entry.path).toEqual([])
      })
    }
  })
}
