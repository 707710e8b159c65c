import { loadDesktopAhead, openForm } from '@testing/form'
import { meaningOf } from '@testing/formUser'
import { screenText } from '@testing/screen'
import { describe, expect, it, vi } from 'vitest'
import { isSubForm, placeWidgets, prepareDefinition } from '@/quorixMobile/form-engine/core/definition'
import { indexWidgets } from '@/quorixMobile/form-engine/core/widgetIndex'
import { desktopWidgets } from '@/quorixMobile/form-engine/desktop/registry'
import { mobileWidgets } from '@/quorixMobile/form-engine/mobile/registry'
import { samples } from './samples'

loadDesktopAhead()

it('has a sample of every field type', () => {
  const placed = samples.flatMap(({ definition }) => placeWidgets(definition.list ?? []))
  const shown = new Set(placed.map(({ widget }) => widget.type))
  const types = [...mobileWidgets.types, ...desktopWidgets.types]
  expect(types.filter((type) => !shown.has(type))).toEqual([])
})

describe.each(samples)('the sample $name', ({ definition, values, menuId }) => {
  it.each([
    ['leftRight', 'add'],
    ['leftRight', 'query'],
    ['top', 'add'],
    ['top', 'query'],
  ] as const)('shows its record in %s, %s, and hands it back unchanged', async (layout, addorquery) => {
    const complaints = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')]
    const config = { ...definition.config, mobileLabelPosition: layout }
    const form = await openForm({ ...definition, config }, { value: values, addorquery })

    expect(await form.api.getData()).toMatchObject(values)
    expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid/)
    expect(complaints.flatMap(({ mock }) => mock.calls)).toEqual([])
  })

  // The kit's controls keep the simulated page busy for most of a minute where rows are full of them.
  const hasRows = placeWidgets(definition.list ?? []).some(({ widget }) => isSubForm(widget))
  it.skipIf(hasRows).each(['add', 'query'] as const)(
    'is the same on the desktop, in %s',
    async (addorquery) => {
      const form = await openForm(definition, { shell: 'desktop', value: values, addorquery })
      expect(await form.api.getData()).toMatchObject(values)
      expect(form.api.isTouched).toBe(false)
      expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid/)
    },
  )

  it.each(['mobile', 'desktop'] as const)(
    'gives a record without values none when edited, on %s',
    async (shell) => {
      const { fields } = indexWidgets(prepareDefinition(definition).list)
      const unset = Object.fromEntries(fields.map(({ model }) => [model, null]))
      const form = await openForm(definition, {
        shell,
        menuId,
        value: unset,
        isEdit: true,
        addorquery: 'add',
      })
      expect(meaningOf(await form.api.getData(false))).toEqual({})
    },
  )

  it.each([
    ['its record', values],
    ['no values', {}],
  ])('asks nothing when it came inside a record, with %s', async (_, value) => {
    // A copy: trust belongs to the very object that was served.
    const copy = structuredClone(definition)
    const form = await openForm(copy, { value, addorquery: 'query', isTrusted: false })
    await form.api.getData(false)
    expect(form.backend.requests.map(({ path }) => path)).toEqual([])
  })
})
