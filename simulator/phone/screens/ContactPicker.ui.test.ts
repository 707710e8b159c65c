import { see, tap } from '@testing/screen'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { OrganizationPickRequest } from '@/common/types/native'
import { createBackend } from '../../gateways/backend'
import { organsOf } from '../../world/organs'
import { peopleOfUnit } from '../../world/people'
import { COMPANY } from '../../world/seeds/units'
import ContactPicker from './ContactPicker.vue'

function openPicker(request: OrganizationPickRequest) {
  const { db } = createBackend()
  const directory = { organs: organsOf(db, COMPANY), people: peopleOfUnit(db, COMPANY) }
  return mount(ContactPicker, { props: { request, directory }, attachTo: document.body })
}

test('the contact picker keeps the people who are already selected', async () => {
  const picker = openPicker({ selectList: ['identity-liqiang', 'nobody'] })
  await see('李强')
  await tap('王芳')
  await tap('确定')
  expect(picker.emitted('close')).toMatchObject([[[{ id: 'identity-liqiang' }, { userId: 'user-wangfang' }]]])
})

test('the contact picker can select organisations at any level', async () => {
  const picker = openPicker({ type: '1' })
  await tap('选择综合办公室')
  await tap('综合办公室')
  await tap('人力资源组')
  expect(picker.text()).not.toContain('张敏')
  await tap('确定')
  expect(picker.emitted('close')).toMatchObject([[[{ id: 'organ-office' }, { name: '人力资源组' }]]])
})
