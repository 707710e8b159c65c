import { openForm, REQUIRED, widget } from '@testing/form'
import { screenText, see, tap } from '@testing/screen'
import { config, flushPromises } from '@vue/test-utils'
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import type { ComponentPublicInstance } from 'vue'
import type { FormWidget } from '../core/types'
import { mobileWidgets } from './registry'

const grid = (name: string, list: FormWidget[], options = {}, more = {}) =>
  widget('grid', name, options, { columns: [{ list }], ...more })
const required = (name: string, options = {}) => widget('input', name, options, REQUIRED)

it('a stored width or height of 0 does not hide a field', async () => {
  const none = { width: 0, height: 0, lineHeight: 0 }
  const fields = ['number', 'text', 'button', 'imgnotice'].map((type) => widget(type, type, none))
  const cells = [{ list: [widget('input', '姓名')], options: { width: 0 } }]
  await openForm([grid('栅格', fields, none), widget('report', '表格', none, { rows: [{ columns: cells }] })])
  const styles = [...document.querySelectorAll('[style]')].map((part) => part.getAttribute('style') ?? '')
  expect(styles.filter((style) => /(width|height): 0px/.test(style))).toEqual([])
})

describe('the validation of a mobile form', () => {
  it.each([
    { failing: 2, zooming: 2 },
    { failing: 12, zooming: 0 },
  ])(
    'animates error messages only if there are few of them (errors: $failing, animated: $zooming)',
    async ({ failing, zooming }) => {
      const form = await openForm(Array.from({ length: failing }, (_, index) => required(`第${index}项`)))
      await form.errors()
      await flushPromises()
      expect(document.querySelectorAll('.wq-form-item__error')).toHaveLength(failing)
      expect(document.querySelectorAll('.is-zooming')).toHaveLength(zooming)
    },
  )

  it('reports errors in the order of the fields on the page', async () => {
    const phone = {
      model: 'phone',
      rules: [{ pattern: '/^1\\d{10}$/', message: '格式有误', trigger: 'blur' }],
    }
    const form = await openForm([grid('栅格', [required('姓名')]), widget('input', '电话', {}, phone)], {
      value: { phone: '12' },
    })

    await expect(form.api.getData()).rejects.toBe(
      '[{"field":"姓名","message":"必须填写","model":"姓名"},{"field":"电话","message":"格式有误","model":"phone"}]',
    )
    expect(form.errorOf('电话')).toBe('格式有误')

    await form.type('电话', '13800000000')
    expect([form.errorOf('姓名'), form.errorOf('电话')]).toEqual(['必须填写', ''])
    await form.fill('姓名', '王芳')
    expect(await form.api.getData()).toEqual({ 姓名: '王芳', phone: '13800000000' })
  })

  it('skips hidden fields until they are shown', async () => {
    const cells = [{ list: [required('被遮住')], options: { invisible: true } }]
    const form = await openForm([
      required('隐藏', { isHide: true }),
      grid('外层', [widget('tabs', '页签', {}, { tabs: [{ label: '一', list: [required('里面')] }] })], {
        isHide: true,
      }),
      widget('report', '表格', {}, { rows: [{ columns: cells }] }),
    ])
    expect(await form.errors()).toEqual([])
    expect(screenText()).not.toMatch(/隐藏|里面|被遮住/)

    form.api.display(['隐藏', '外层'])
    expect((await form.errors()).map(({ model }) => model)).toEqual(['隐藏', '里面'])

    form.props.hideModels = ['外层']
    await flushPromises()
    expect((await form.errors()).map(({ model }) => model)).toEqual(['隐藏'])
  })

  it('opens the tab and the section of the first invalid field', async () => {
    const folded = grid('更多', [required('邮箱')], { showup: true }, { defaultCollapse: true })
    const tabs = [
      { label: '基本', list: [widget('input', '姓名')] },
      { label: '联系', list: [folded] },
    ]
    const form = await openForm([widget('tabs', '页签', {}, { tabs })])
    expect(screenText()).not.toContain('邮箱')

    await form.errors()
    await see('邮箱')
    await tap('收起更多信息')
    expect(screenText()).not.toContain('邮箱')
  })

  it('scrolls to the invalid field, not to a hidden field with the same name', async () => {
    const twin = (name: string) => widget('input', name, {}, { ...REQUIRED, model: 'phone' })
    const folded = grid('更多', [twin('电话')], { showup: true }, { defaultCollapse: true })
    const form = await openForm([grid('旧版', [twin('旧电话')], { isHide: true }), folded])
    const scroll = vi.spyOn(Element.prototype, 'scrollIntoView')

    await form.errors()
    await form.api.scrollToField('phone')
    await see('电话')
    expect(form.itemOf('电话').contains(scroll.mock.contexts[0] as Element)).toBe(true)
  })

  it('can be started by a script, which can also clear the errors', async () => {
    const func = `
      const box = this.$refs.formRef
      box.validateField(['姓名', '城市'], (message) => this.remote.heard.push(message))
      box.validate((...verdict) => this.remote.heard.push(verdict))
      this.remote.clear = box.clearValidate`
    const remote = { heard: [], clear(_paths: string[]) {} }
    const form = await openForm([required('姓名'), widget('input', '城市'), required('电话')], {
      remote,
      config: { eventScript: [{ key: 'mounted', func }] },
    })
    const missing = (field: string) => [{ field, message: '必须填写' }]
    expect(remote.heard).toEqual(['必须填写', '', [false, { 姓名: missing('姓名'), 电话: missing('电话') }]])

    remote.clear(['姓名'])
    await flushPromises()
    expect([form.errorOf('姓名'), form.errorOf('电话')]).toEqual(['', '必须填写'])
  })

  it('ignores a validation function that is stored as a text', async () => {
    const rules = JSON.parse('[{"required":true,"validator":"checkName"}]') as FormWidget['rules']
    const form = await openForm([widget('input', '姓名', {}, { rules })], { value: { 姓名: '王芳' } })
    expect(await form.api.getData()).toEqual({ 姓名: '王芳' })
  })
})

describe('a mobile form', () => {
  it('hides empty fields only in read-only mode', async () => {
    const list = [
      grid('有值', [widget('input', '姓名'), widget('number', '数量')]),
      grid('全空', [grid('内层', [widget('checkbox', '爱好')])], { customClass: 'empty-grid' }),
      widget('divider', '分隔'),
      widget('formtitle', '标题'),
    ]
    const form = await openForm(list, {
      config: { mobileNullHide: true },
      addorquery: 'query',
      value: { 姓名: '王芳', 数量: 0 },
    })
    const drawn = () =>
      [...document.querySelectorAll<HTMLElement>('[data-id]')].map(({ dataset }) => dataset.id)
    expect(drawn()).toEqual(['姓名', '分隔'])
    expect(document.querySelector('.empty-grid')).toBeNull()

    form.props.addorquery = 'add'
    await flushPromises()
    expect(drawn()).toEqual(['姓名', '数量', '爱好', '分隔'])
  })

  it('lets scripts disable and enable its fields', async () => {
    const form = await openForm([widget('input', '甲'), grid('栅格', [widget('input', '乙')])], {
      disabledModels: ['甲'],
    })
    const locks = () => ['甲', '乙'].map((label) => form.inputOf(label).disabled)
    expect(locks()).toEqual([true, false])

    form.api.setDisabled('甲', false)
    form.api.disabled(['乙'], true)
    await flushPromises()
    expect(locks()).toEqual([false, true])
  })

  it('keeps the value of a field that only the desktop can show', async () => {
    const value = { 级联: ['a'] }
    const form = await openForm([widget('cascader', '级联')], { value })

    expect(screenText()).toBe('')
    expect(await form.api.getData()).toEqual(value)
  })

  it('shows a retry button if the code of a field fails to load', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {})
    vi.spyOn(mobileWidgets.entryOf('textarea')!, 'load').mockRejectedValueOnce(new Error('offline'))
    const form = await openForm([widget('input', '姓名'), widget('textarea', '备注')], {
      value: { 备注: '旧' },
    })
    await form.fill('姓名', '王芳')

    await tap('加载失败，点击重试')
    await form.fill('备注', '新')
    expect(await form.api.getData()).toEqual({ 姓名: '王芳', 备注: '新' })
    expect(form.api.getComponent('fm-备注')).toBeDefined()
  })

  it('renders only the edited field again after a keystroke', async () => {
    const redrawn: Element[] = []
    config.global.mixins = [
      {
        updated(this: ComponentPublicInstance) {
          redrawn.push(this.$el as Element)
        },
      },
    ]
    onTestFinished(() => void (config.global.mixins = []))
    const form = await openForm(Array.from({ length: 500 }, (_, index) => required(`字段${index}`)))

    await form.type('字段250', '王')
    redrawn.length = 0
    await form.type('字段250', '王芳')
    expect(redrawn).toHaveLength(1)
    expect(form.itemOf('字段250').contains(redrawn[0]!)).toBe(true)
  })
})
