import { asText } from '@/common/text/asText'
import type { NativeUserInfo } from '@/common/types/user'

/**
 * Converts one part of a version to a number, such as the "10" in "1.10". If the part is not a number,
 * returns the code of its first character. A missing or empty part counts as 0.
 */
const valueOf = (part = '') => (/^\d*$/.test(part) ? Number(part) : part.charCodeAt(0))

/**
 * Compares two versions such as "1.2" and "1.10". Returns -1 if `a` is older, 1 if `a` is newer, and 0 if
 * they are the same. Also accepts versions that are numbers, such as 2.
 */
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
