import { moment } from '@/common/time/moment'

let offset = 0

/** The one clock of the simulated backend. Nothing in it asks the machine for the time. */
export const now = () => moment(Date.now() + offset)

/** Sets the clock, which runs on from there; without a time, back to the machine's. */
export function setClock(time?: string) {
  offset = time ? moment(time).valueOf() - Date.now() : 0
}

/** A moment as the backend writes it. */
export const timeText = (time = now()) => time.format('YYYY-MM-DD HH:mm:ss')

/** A day counted from today: -1 is yesterday. */
export const sampleDay = (days: number) => now().add(days, 'day').format('YYYY-MM-DD')

/** A time of day, "09:30", on a day counted from today. */
export const sampleTime = (days: number, time: string) => `${sampleDay(days)} ${time}:00`
