// Functions that convert the value of a form field to a display text. No page of this app uses them. Lists
// show the display texts that are already stored with each record.
import { moment } from '@/common/time/moment'

/** Returns the type of a form field. The key contains the type before the first "_", for example "date_1". */
const widgetTypeOf = (key: string) => key.split('_')[0] ?? ''

const dayOf = (text: string) => (text.indexOf('T') > 0 ? text.slice(0, text.indexOf('T')) : text)

function dateText(value: unknown) {
  if (value instanceof Date) return moment(value).format('YYYY-MM-DD')
  if (Array.isArray(value) && value.length === 2) return value.map((end) => dayOf(String(end))).join('至')
  return typeof value === 'string' ? dayOf(value) : value
}

const listText = (value: unknown) => (Array.isArray(value) ? value.join(',') : value)

const displayTexts = new Map<string, (value: never) => unknown>([
  ['date', dateText],
  ['select', listText],
  ['checkbox', listText],
  ['slider', (value: number) => `${value}%`],
  ['rate', (value: number) => `${value}星`],
  ['switch', (value: boolean) => (value ? '是' : '否')],
  [
    'user',
    (users: Record<string, { userName?: string } | null>) =>
      Object.values(users)
        .map((user) => user?.userName)
        .join(','),
  ],
  ['businessinput', (link: { businessName?: string }) => link.businessName],
])

/** Converts the stored value of a form field to the text that users read. */
export function formFieldDisplayValue(key: string | undefined, value: unknown): unknown {
  const type = widgetTypeOf(key ?? '')
  const isEmpty = type === 'switch' ? (value ?? '') === '' : !value
  if (!key || isEmpty) return '暂无数据'
  const display = displayTexts.get(type)
  return display ? display(value as never) : value
}

/** Returns the value of a column. For a picture field, returns HTML. Use `SafeHtml` to render it. */
export function formFieldValueByTitleKey(
  { titleKey }: { titleKey: string },
  values: Record<string, unknown>,
): unknown {
  const value = Object.keys(values).includes(titleKey) ? values[titleKey] : undefined
  if (widgetTypeOf(titleKey) !== 'imageupload' || !Array.isArray(value)) return value
  const files = value as { url?: string }[]
  return files.map(({ url = '' }) => `<image src="${url.replace(/"/g, '&quot;')}"></image>`).join('')
}
