import { expect, test, vi } from 'vitest'
import { detectBlink } from './blink'
import { toPngDataUrl } from './picture'

test.each([
  [[35, 22], 6, { difference: 13, isBlink: true }],
  [[22, 35], 6, { difference: 13, isBlink: true }],
  [[30, 24], 13, { difference: 6, isBlink: true }],
  [[34, 22], 6, { difference: 12, isBlink: false }],
  [[35, 22], 0, { difference: 13, isBlink: false }],
  [[35], 6, undefined],
  [[35, 22, 22], 6, undefined],
])(
  'a blink is detected if the width difference between the eyes changes suddenly (widths %j, difference before: %i)',
  (widths, last, verdict) => {
    const eyes = widths.map((width) => ({ width }))
    expect(detectBlink(eyes, last)).toEqual(verdict)
  },
)

test.each([
  [1024, [0.4]],
  [1025, [0.4, 1024 / 1025]],
])(
  'only a picture above 1024 KB is compressed a second time (%i KB, qualities: %j)',
  (kilobytes, qualities) => {
    const toDataURL = vi.fn(() => `${'A'.repeat(Math.ceil((kilobytes * 1024) / 0.75))}==`)
    toPngDataUrl({ toDataURL })
    expect(toDataURL.mock.calls).toEqual(qualities.map((quality) => ['image/png', quality]))
  },
)
