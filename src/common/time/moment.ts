import dayjs from 'dayjs'
import 'dayjs/locale/zh-cn'

dayjs.locale('zh-cn')

/**
 * The date library, set to Chinese. Use it to read any date, because old iPhones cannot read "2024-05-01
 * 10:00:00" without it.
 * If you need a plugin (an extension of the library), call `extend` in your own file, not here. Otherwise all
 * pages would load the plugin.
 */
export const moment = dayjs
export type Moment = dayjs.Dayjs
