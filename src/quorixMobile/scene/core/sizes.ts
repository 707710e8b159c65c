import type { Size } from './scene'

export const twoDecimals = (value: number) => Math.round(value * 100) / 100

export const toNumber = (size: Size | undefined, otherwise = 0): number => {
  const number = parseFloat(String(size))
  return Number.isFinite(number) ? number : otherwise
}

export const px = (size: Size | undefined): string | undefined => {
  const number = toNumber(size, -1)
  return number < 0 ? undefined : `${number}px`
}
