import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import PersonAvatar from './PersonAvatar.vue'

test.each([
  ['王芳', '王'],
  ['𠮷田', '𠮷'],
  // Servers may send null for a missing name.
  [null, ''],
  [undefined, ''],
])('without a photo, the avatar of %s shows "%s"', (name, initial) => {
  expect(mount(PersonAvatar, { props: { name } }).text()).toBe(initial)
})
