import { installShell } from '@testing/shell'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { previewPicture } from './previewPicture'

test('after a second picture has replaced the first, the back button closes it and then works as before', async () => {
  const shell = installShell()
  previewPicture('photo.png')
  await flushPromises()
  previewPicture('diagram.png')
  await flushPromises()
  expect(shell.pressBack()).toBe(true)
  await flushPromises()
  expect(shell.pressBack()).toBe(false)
})
