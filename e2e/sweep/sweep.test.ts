/*
 * Registers one test for each entry of the home screen, which runs `inspect` on the entry's page
 * and fails if any finding remains.
 */
import { launcherGroups } from '@simulator/phone/home/launcher'
import { afterAll, describe, inject } from 'vitest'
import { test } from '../driver/journey'
import { inspect } from './inspect'
import { sharePhones } from './visit'

let phones: ReturnType<typeof sharePhones> | undefined
afterAll(() => phones?.close())

for (const { id, title, entries } of launcherGroups.filter((group) => group.entries.length)) {
  describe.concurrent(`${id} ${title}`, { timeout: 180_000 }, () => {
    for (const entry of entries) {
      test(entry.name, async ({ browser, expect }) => {
        // Created by the first test that runs, because `browser` only exists inside tests.
        phones ??= sharePhones({ browser, folders: inject('siteFolders') })
        const findings = await phones.visitEntry(entry, (visit) => inspect(visit, entry))
        expect(findings, entry.path).toEqual([])
      })
    }
  })
}
