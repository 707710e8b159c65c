import { asText } from '@/common/text/asText'
import type { NativeUserInfo } from '@/common/types/user'

/** A part that is no number counts as the code of its first character; a missing or empty one as 0. */
const valueOf = (part = '') => (/^\d*$/.test(part) ? Number(part) : part.charCodeAt(0))

/** -1 when `a` is the older version, 1 when it is the newer, 0 when they are the same. "2" may come as a number. */
export function compareVersionText(a: unknown, b: unknown): number {
  const left = asText(a).split('.')
  const right = asText(b).split('.')
  for (let place = 0; place < Math.max(left.length, right.length); place++) {
    const difference = valueOf(left[place]) - valueOf(right[place])
    if (difference) return Math.sign(difference)
  }
  return 0
}

export function hasUpdate({ loginInfo, appReleaseVersion }: NativeUserInfo = {}): boolean {
  const installed = loginInfo?.version
  return !!installed && !!appReleaseVersion && compareVersionText(installed, appReleaseVersion) === -1
}
