import { flushPromises } from '@vue/test-utils'
import { eventually, inputOf } from './screen'

/** Creates a file of a few bytes. If `size` is given, the file reports this size instead. */
export function sampleFile(name: string, size?: number): File {
  const file = new File(['content'], name, { type: name.endsWith('.png') ? 'image/png' : 'application/pdf' })
  return size === undefined ? file : Object.defineProperty(file, 'size', { value: size })
}

/** Selects these files in the file input with this label. */
export async function chooseFiles(label: string, ...files: File[]): Promise<void> {
  const input = await eventually(() => inputOf(label))
  Object.defineProperty(input, 'files', { value: files, configurable: true })
  input.dispatchEvent(new Event('change', { bubbles: true }))
  await flushPromises()
}
