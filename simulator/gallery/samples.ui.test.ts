/*
 * Opens every sample form on a simulated backend and compares what the form returns with the
 * record it was given. The samples must survive display in both mobile label layouts and on the
 * desktop, an empty record must stay empty, and an untrusted form must stay silent towards the
 * server. A separate test checks that the samples together cover both widget registries.
 */
import { preloadDesktopForm, openForm } from '@testing/form'
import { comparableValue } from '@testing/formUser'
import { screenText } from '@testing/screen'
import { describe, expect, it, vi } from 'vitest'
import { isSubForm, flattenWidgets, prepareDefinition } from '@/quorixMobile/form-engine/core/definition'
import { indexWidgets } from '@/quorixMobile/form-engine/core/widgetIndex'
import { desktopWidgets } from '@/quorixMobile/form-engine/desktop/registry'
import { mobileWidgets } from '@/quorixMobile/form-engine/mobile/registry'
import { samples } from './samples'

preloadDesktopForm()

// A type that is registered for only one of the two forms counts too. Comparing the filtered list
// with an empty one makes a failure name the missing types.
it('the sample forms contain every type of field', () => {
  const placed = samples.flatMap(({ definition }) => flattenWidgets(definition.list ?? []))
  const shown = new Set(placed.map(({ widget }) => widget.type))
  const types = [...mobileWidgets.types, ...desktopWidgets.types]
  expect(types.filter((type) => !shown.has(type))).toEqual([])
})

describe.each(samples)('the sample form $name', ({ definition, values, menuId }) => {
  it.each([
    ['leftRight', 'add'],
    ['leftRight', 'query'],
    ['top', 'add'],
    ['top', 'query'],
  ] as const)('displays a record without changing it (layout: %s, mode: %s)', async (layout, addorquery) => {
    const complaints = [vi.spyOn(console, 'warn'), vi.spyOn(console, 'error')]
    // The layout comes after the sample's own settings and therefore wins. The spread makes a new
    // object, so the shared definition stays as it is for the other tests.
    const config = { ...definition.config, mobileLabelPosition: layout }
    const form = await openForm({ ...definition, config }, { value: values, addorquery })

    // `toMatchObject` accepts additional properties in the result, but each stored value must be
    // there unchanged.
    expect(await form.api.getData()).toMatchObject(values)
    expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid/)
    expect(complaints.flatMap(({ mock }) => mock.calls)).toEqual([])
  })

  // Skipped for forms with tables. Rendering the Element Plus controls in all rows would take most of a
  // minute.
  const hasRows = flattenWidgets(definition.list ?? []).some(({ widget }) => isSubForm(widget))
  it.skipIf(hasRows).each(['add', 'query'] as const)(
    'displays a record on the desktop without changing it (mode: %s)',
    async (addorquery) => {
      const form = await openForm(definition, { shell: 'desktop', value: values, addorquery })
      expect(await form.api.getData()).toMatchObject(values)
      expect(form.api.isTouched).toBe(false)
      expect(screenText()).not.toMatch(/undefined|NaN|\[object|Invalid/)
    },
  )

  it.each(['mobile', 'desktop'] as const)('adds no values to an empty record (%s)', async (shell) => {
    const { fields } = indexWidgets(prepareDefinition(definition).list)
    // Each field is present with null, as in a stored record that was left empty. Defaults must
    // not replace these nulls: `businessgroup_lead` in the assignments sample, for example, must
    // not receive its default group.
    const unset = Object.fromEntries(fields.map(({ model }) => [model, null]))
    const form = await openForm(definition, {
      shell,
      menuId,
      value: unset,
      isEdit: true,
      addorquery: 'add',
    })
    expect(comparableValue(await form.api.getData(false))).toEqual({})
  })

  it.each([
    ['its record', values],
    ['no values', {}],
  ])("sends no requests if the form's source is not trusted (form with %s)", async (_, value) => {
    // Uses a copy, because other tests have marked the original definition as trusted. Copies are not
    // trusted.
    const copy = structuredClone(definition)
    const form = await openForm(copy, { value, addorquery: 'query', isTrusted: false })
    await form.api.getData(false)
    // Comparing the paths instead of only a count makes a failure show which requests were sent.
    expect(form.backend.requests.map(({ path }) => path)).toEqual([])
  })
})
