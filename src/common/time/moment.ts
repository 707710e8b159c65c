import dayjs from 'dayjs'
import 'dayjs/locale/zh-cn'

dayjs.locale('zh-cn')

/**
 * The date library, in Chinese. Read every date through it: old iOS cannot read "2024-05-01 10:00:00" by itself.
 * Whoever needs a plugin extends it, so that pages without weeks do not load them.
 */
export const moment = dayjs
export type Moment = dayjs.Dayjs
