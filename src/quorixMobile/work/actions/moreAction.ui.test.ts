import { menuOf } from '@simulator/gateways/records/recordStore'
import { prepareMainModule } from '@testing/mainModule'
import { seeToast } from '@testing/screen'
import { beforeEach, expect, it } from 'vitest'
import type { WorkMoreAction } from '../core/moreGroups'
import { toWorkRef } from '../core/workRef'
import { runMoreButton } from './moreAction'
import type { WorkTools } from './workAction'

// These tests press buttons that the simulator's sample data does not offer.
const work = toWorkRef({ workId: 'task/1', workTitle: '交付', dataSourceType: '2', menuId: 'menu-customer' })
const tools = { busyWhile: (request: unknown) => request, hasMovedOn: () => false } as WorkTools
const press = (button: WorkMoreAction) => runMoreButton({ button, work }, tools)

let page: ReturnType<typeof prepareMainModule>
beforeEach(async () => {
  page = prepareMainModule()
  await page.open('/home/topIndex')
})

it('a custom button of a task opens the web page that is set for this button', async () => {
  const ownPage = { actionH5LocalKey: 'memorandum', actionH5LocalUrl: 'index.html#/entrust/task' }
  await press({ buttonType: 'taskAction', actionName: '催办', ...ownPage })
  expect(page.shell.sent('gonextcontain')).toEqual([
    {
      tokenFlag: '0',
      targetType: '0',
      typeName: '催办',
      localKey: 'memorandum',
      localUrl: 'index.html#/entrust/task/task%2F1',
    },
  ])
})

it('the guide button opens the guide for this type of record', async () => {
  const { meta } = menuOf(page.backend.db, 'menu-customer')
  meta.businessGuideStyleId = undefined
  await press({ buttonType: 'data', buttonId: 'businessGuide' })
  await seeToast('没有配置业务导览')

  meta.businessGuideStyleId = 'guide-1'
  await press({ buttonType: 'data', buttonId: 'businessGuide' })
  expect(page.shell.sent('gonextcontain')).toMatchObject([
    { tokenFlag: '1', localUrl: 'index.html#/businesssFlowLogicView/mobile/guide-1' },
  ])
})
