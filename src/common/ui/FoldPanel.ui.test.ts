import { screenText, tap } from '@testing/screen'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import FoldPanel from './FoldPanel.vue'

const slots = { default: '<input />内容', actions: '<button>添加</button>' }

test('a panel keeps the typed text while it is collapsed', async () => {
  const panel = mount(FoldPanel, { props: { title: '评论', count: 0 }, slots, attachTo: document.body })
  await panel.get('input').setValue('草稿')
  await tap('添加')
  expect(screenText()).toBe('评论(0)添加内容')

  await tap('评论')
  expect(screenText()).toBe('评论(0)添加')
  await tap('评论')
  expect(panel.get('input').element.value).toBe('草稿')
})

test('the parent component can control whether the panel is collapsed', async () => {
  const panel = mount(FoldPanel, { props: { title: '合同', folded: true }, slots, attachTo: document.body })
  expect(screenText()).toBe('合同添加')
  await tap('合同')
  expect(panel.emitted('update:folded')).toEqual([[false]])
})
