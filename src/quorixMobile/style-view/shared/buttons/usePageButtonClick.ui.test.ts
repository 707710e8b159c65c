import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { usePageButtonClick, type PageButton } from './usePageButtonClick'

const record = { id: 'B' }
const ofPage = { instantRoute: 'r' }

test.each<[Partial<PageButton>, unknown[][]]>([
  [{ businessType: '2' }, [['buttonClick', { ...ofPage, data: record, command: 'full' }, 'extra']]],
  [{ menuId: 'M' }, [['buttonClick', { ...ofPage, data: { menuId: 'M' } }, 'extra']]],
  [
    { type: 'relation', businessType: '2' },
    [['addRelationBusiness', { ...ofPage, relationMenuId: 'id', businessId: 'B', data: record }]],
  ],
  [{ type: 'relation', menuId: 'M' }, []],
])(
  "a page button uses the page's record or a menu, as chosen in its settings: %j, %j",
  (button, callbacks) => {
    const Wqws = {
      objectParam: { ...ofPage, businessId: 'B' },
      currentBusinessData: record,
      callBack: vi.fn(),
    }
    function setup() {
      usePageButtonClick().businessTopButtonClick({ buttonId: 'id', ...button }, 'full', 'extra')
      return () => null
    }
    mount({ setup }, { global: { provide: { Wqws } } })
    expect(Wqws.callBack.mock.calls).toMatchObject(callbacks)
  },
)
