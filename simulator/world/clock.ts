import { moment } from '@/common/time/moment'

let offset = 0

/**
 * Returns the current time of the simulated backend. The code of the backend must use this clock and not the
 * computer's, because tests set it.
 */
export const now = () => moment(Date.now() + offset)

/**
 * Sets the clock, which then continues to run. Without `time`, the clock shows the time of the computer
 * again.
 */
export function setClock(time?: string): void {
  offset = time ? moment(time).valueOf() - Date.now() : 0
}

/** Formats a time as the backend sends it. Without `time`, it is the current time. */
export const timeText = (time = now()): string => time.format('YYYY-MM-DD HH:mm:ss')

/** Returns a day, counted from today: -1 is yesterday. */
export const sampleDay = (days: number): string => now().add(days, 'day').format('YYYY-MM-DD')

/**
 * Returns a time on a day that is counted from today: `sampleTime(-1, '09:30')` is yesterday at half past
 * nine.
 */
export const sampleTime = (days: number, time: string): string => `${sampleDay(days)} ${time}:00`
