import chineseNumbers from 'nzh/cn'

function inThrees(digits: string) {
  const first = digits.length % 3
  return [digits.slice(0, first), ...(digits.slice(first).match(/\d{3}/g) ?? [])].filter(Boolean).join(',')
}

/** The amount with its first run of digits grouped in threes; "0" for none. */
export const groupedAmount = (amount: string) =>
  amount.replace(/(^|[^\d])(\d+)/, (found, before: string, digits: string) =>
    before === '.' ? found : before + inThrees(digits),
  ) || '0'

/** The amount in capital figures, as on a bill; nothing for a text that is no amount. */
export function capitalAmount(amount: string): string {
  const [, sign, whole, decimals] = /^(-?)(\d{0,15})(?:\.(\d*))?$/.exec(amount.replace(/[\s,]/g, '')) ?? []
  if (!whole && !decimals) return ''
  // Rounded to the fen on the digits: the converter would cut 1.999 to 1.99, and floats misround 1.005.
  const thousandths = Number((decimals ?? '').padEnd(3, '0').slice(0, 3))
  const fen = Math.round(thousandths / 10)
  const yuan = fen === 100 ? Number(whole) + 1 : whole || 0
  const plain = `${Number(yuan) || fen ? sign : ''}${yuan}.${String(fen % 100).padStart(2, '0')}`
  return chineseNumbers.toMoney(plain, { outSymbol: false, forceZheng: true })
}
