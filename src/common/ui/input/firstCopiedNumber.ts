/** A negative amount as accountants write it: (1,283.50) */
const AMOUNT_IN_BRACKETS = /^[(（][¥￥\s]*\d[\d,]*(\.\d+)?\s*[)）]$/
/** An area code or a mobile phone number, such as (0571) or (13800000001). */
const PHONE_IN_BRACKETS = /^[(（]\s*(0\d|1[3-9]\d{9}\s*[)）])/

/**
 * Returns what a numeric input takes from a copied text. Examples:
 * - Two cells of a spreadsheet, 12 and 15, give 12. Otherwise they would become the number 1215.
 * - A title and a number, such as 合计 and 12, give 12.
 * - (1,283.50) gives -1283.50, but (0571) stays.
 * - 89m2 gives 89. Otherwise it would become 892.
 * - 1,283.50元 stays. The fields of forms remove the comma and the unit themselves.
 */
export function firstCopiedNumber(copied: string): string {
  const cells = copied.replace(/m[23](?!\d)/gi, '').split(/[\t\r\n]/)
  const cell = cells.find((text) => /\d/.test(text))?.trim() ?? copied
  const isNegative = AMOUNT_IN_BRACKETS.test(cell) && !PHONE_IN_BRACKETS.test(cell)
  return isNegative ? `-${cell.replace(/[^\d.]/g, '')}` : cell
}
