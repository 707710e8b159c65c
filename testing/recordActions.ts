// Runs the actions of a record's buttons without the view that usually shows the record. The mock object
// `target` replaces this view. Tests check which functions of `target` an action has called.
import { recordResponse, recordOf } from '@simulator/gateways/records/recordStore'
import { onTestFinished, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import type { EditableTarget } from '@/quorixMobile/business/actions/editableTarget'
import { useRecordActions, type RecordActions } from '@/quorixMobile/business/actions/useRecordActions'
import { globalComponents } from '@/quorixMobile/components'
import RecordActionPanels from '@/quorixMobile/foundation/actions/panels/RecordActionPanels.vue'
import { prepareMainModule } from './mainModule'

type Props = Record<string, unknown>

/** Replaces global components by placeholders. Returns the props that each placeholder has received last. */
export function stubGlobalComponents(...names: string[]): Record<string, Props | undefined> {
  const handed: Record<string, Props> = {}
  const components: Record<string, unknown> = globalComponents
  for (const name of names) {
    const real = components[name]
    components[name] = defineComponent(
      (_, { attrs }) =>
        () => {
          handed[name] = attrs
          return h('p', `<${name}>`)
        },
      { inheritAttrs: false },
    )
    onTestFinished(() => void (real ? (components[name] = real) : delete components[name]))
  }
  return handed
}

/**
 * Opens a page that contains only the panels which a record's actions can open, such as dialogs. `stored`
 * returns the record from the backend.
 */
export async function openActionsWithMockTarget(
  place: EditableTarget['place'] = 'detail',
  recordId = 'customer-1',
) {
  const module = prepareMainModule()
  const { db } = module.backend
  const stored = (id = recordId) => recordResponse(db, recordOf(db, id))
  const target = {
    place,
    route: 'customer',
    menuId: 'menu-customer',
    menuName: '客户',
    record: stored(),
    edit: vi.fn(),
    showSaved: vi.fn(),
    reload: vi.fn(),
    reloadAfter: vi.fn(),
  } satisfies EditableTarget

  let actions!: RecordActions
  const { wrapper } = await module.show(
    defineComponent(() => {
      actions = useRecordActions()
      return () => h(RecordActionPanels, { actions })
    }),
  )
  return { ...module, actions, target, stored, leave: () => wrapper.unmount() }
}
