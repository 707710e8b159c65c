import chineseNumbers from 'nzh/cn'

function inThrees(digits: string) {
  const first = digits.length % 3
  return [digits.slice(0, first), ...(digits.slice(first).match(/\d{3}/g) ?? [])].filter(Boolean).join(',')
}

/**
 * Adds thousands separators to the first number in the text: "1234.5" becomes "1,234.5". Returns "0" for an
 * empty text.
 */
export const groupedAmount = (amount: string): string =>
  amount.replace(/(^|[^\d])(\d+)/, (found, before: string, digits: string) =>
    before === '.' ? found : before + inThrees(digits),
  ) || '0'

/**
 * Converts an amount to Chinese capital figures, as they are written on invoices. Returns '' if the text is
 * not an amount.
 */
export function amountInChineseCapitals(amount: string): string {
  const [, sign, whole, decimals] = /^(-?)(\d{0,15})(?:\.(\d*))?$/.exec(amount.replace(/[\s,]/g, '')) ?? []
  if (!whole && !decimals) return ''
  // Rounds to two decimals, because the converter would cut 1.999 to 1.99. The decimals are read from the
  // text, because the floating-point number 1.005 would be rounded down.
  const thousandths = Number((decimals ?? '').padEnd(3, '0').slice(0, 3))
  const fen = Math.round(thousandths / 10)
  const yuan = fen === 100 ? Number(whole) + 1 : whole || 0
  const plain = `${Number(yuan) || fen ? sign : ''}${yuan}.${String(fen % 100).padStart(2, '0')}`
  return chineseNumbers.toMoney(plain, { outSymbol: false, forceZheng: true })
}
