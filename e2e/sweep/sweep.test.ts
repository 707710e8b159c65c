import { launcherGroups } from '@simulator/phone/home/launcher'
import { describe, inject } from 'vitest'
import { test } from '../driver/journey'
import { inspect } from './inspect'
import { visitEntry } from './visit'

const folders = inject('siteFolders')

for (const { id, title, entries } of launcherGroups.filter((group) => group.entries.length)) {
  describe.concurrent(`${id} ${title}`, { timeout: 180_000 }, () => {
    for (const entry of entries) {
      test(entry.name, async ({ browser, expect }) => {
        const findings = await visitEntry({ browser, folders }, entry, (visit) => inspect(visit, entry))
        expect(findings, entry.path).toEqual([])
      })
    }
  })
}
