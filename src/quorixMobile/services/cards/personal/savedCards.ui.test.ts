import { item, recordsOptions } from '@simulator/styleGallery/design'
import { prepareMainModule } from '@testing/mainModule'
import { see, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const field = { type: '1', model: 'input_name' }
const products = { ...recordsOptions('menu-customer', 'customer', 1), listStyleType: '3', fieldB: field }

test.each([
  ['with its original owner', { savedFromUserId: 'user-liqiang' }],
  ['by an older version, without its original owner', {}],
])(
  'a saved card of another company shows the products of that company, and its share names the company (saved %s)',
  async (_, owner) => {
    const card = {
      personalCardId: 'card-liqiang',
      enterpriseId: 'unit-1',
      cardDataSourceType: '1',
      relationBusinessStyleJson: JSON.stringify({ list: [item('portal_list', 'products', products)] }),
      businessData: '{"create_user":{"userId":"user-sunyue"}}',
      ...owner,
    }
    const { open, shell } = prepareMainModule('identity-sunyue', new Map([['myCardListuser-sunyue', [card]]]))
    await open('/nativeload/currentPersonalCard/card-liqiang?from=favorite')
    await see('杭州云栖智能科技有限公司')
    expect(shell.sent('back')).toEqual([])
    await tap('分享名片')
    expect(shell.sent('goToNativePage')).toMatchObject([
      { params: { enterpriseInfo: { shareEnterpriseId: 'unit-1' } } },
    ])
  },
)
