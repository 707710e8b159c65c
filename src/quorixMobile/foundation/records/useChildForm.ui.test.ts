import { prepareMainModule } from '@testing/mainModule'
import { expect, test } from 'vitest'
import { h } from 'vue'
import { panels, requestPanelClose, type Panel } from '../popup/panels'
import { useChildForm } from './useChildForm'

const openForms = () => panels.filter(({ isOpen }) => isOpen)
const finishSave = (form?: Panel) => (form?.options.props?.handleFormSaveAfter as () => void)()

test('a late response to a save does not close the form that the user has opened since', async () => {
  let add: (menuId: string) => void = () => {}
  await prepareMainModule().show({
    setup() {
      add = useChildForm({ parentBusinessId: 'customer-1' }, () => {})
      return () => h('div')
    },
  })
  add('menu-visit')
  const [first] = openForms()
  requestPanelClose(first!)
  add('menu-visit')
  finishSave(first)
  expect(openForms()).toHaveLength(1)
  finishSave(openForms()[0])
  expect(openForms()).toHaveLength(0)
})
