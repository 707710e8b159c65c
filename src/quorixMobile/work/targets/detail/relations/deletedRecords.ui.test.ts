import { recordOf } from '@simulator/gateways/records/recordStore'
import { listNewEntriesLate } from '@testing/listNewEntriesLate'
import { prepareMainModule } from '@testing/mainModule'
import { stubGlobalComponents } from '@testing/recordActions'
import { detailPanelOnScreen } from '@testing/recordPanels'
import { currentToastText, eventually, see, tap } from '@testing/screen'
import { expect, it } from 'vitest'
import TargetDetail from '../TargetDetail.vue'

it.each([
  ['里程碑', 'project', '/children/page'],
  ['商务通知', 'annual', '/notice/page'],
])(
  'a record that the user deletes on its own page disappears from the target: %s',
  async (title, route, list) => {
    const handed = stubGlobalComponents('ApplicationDetail')
    const { backend, show } = prepareMainModule()
    const delayList = listNewEntriesLate(list)
    const target = { workId: 'goal-1', businessId: `${route}-1`, menuId: `menu-${route}`, title: '' }
    await show(TargetDetail, target)
    await tap('详细模式')
    const panel = detailPanelOnScreen(title)
    await panel.seeRows(3)
    document.querySelector<HTMLElement>(`.panel-card[aria-label="${title}"] .opener`)?.click()
    await see('<ApplicationDetail>')
    const { businessId: id, handleComponentChange } = handed.ApplicationDetail ?? {}
    recordOf(backend.db, id as string).delFlag = '1'
    const tellOfDeletion = () => (handleComponentChange as (record: object) => void)({ id, delFlag: '1' })
    const requestCount = backend.requestsTo(list).length
    backend.failNext(list, 'dropped')
    tellOfDeletion()
    await eventually(() => expect(backend.requestsTo(list).length).toBeGreaterThan(requestCount))
    // The user still sees the page of the deleted record, and has not asked for this request.
    await new Promise((resolve) => setTimeout(resolve, 200))
    expect(await currentToastText()).toBe('')
    // The server still lists the deleted record for a moment.
    delayList()
    tellOfDeletion()
    await panel.seeRows(2)
    expect(panel.text()).toContain('(2)')
  },
)
