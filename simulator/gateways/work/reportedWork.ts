// Creates records of 23 people for each of the last 400 days. So the work report shows different figures for
// every period.
import { inTurn } from '../../data/menus/sampleMenu'
import { comments, dailyContents, services, visits } from '../../data/reportedWork'
import { now } from '../../world/clock'
import { memberListEntry, peopleOfUnit, type Person } from '../../world/people'
import { COMPANY } from '../../world/units'
import { createRecord } from '../records/recordStore'
import type { Db } from '../service'

const PEOPLE = 23
const DAYS = 400

/** At weekends, only the first few people work. */
const ON_DUTY = 4

const state = () => ({ isFilled: false })

export const reportingPeople = (db: Db): Person[] => peopleOfUnit(db, COMPANY).slice(0, PEOPLE)

/**
 * Returns the index of the sample text that a person has written on a day. Undefined if the person has
 * written nothing on this day. Each person writes one text every `interval` days, but not everybody on the
 * same day.
 */
const turnOf = (place: number, day: number, interval: number) =>
  (place * 3 + day) % interval === 0 ? Math.floor((place * 5 + day) / interval) : undefined

function fillDay(db: Db, person: Person, place: number, day: number) {
  const date = now().subtract(day, 'day')
  if (date.day() % 6 === 0 && place >= ON_DUTY) return

  function add(key: string, time: string, values: Record<string, unknown>) {
    const record = createRecord(db, person, {
      id: `logged-${key}-${day}-${place}`,
      menuId: `menu-logged-${key}`,
      businessData: values,
      showData: values,
    })
    record.createDate = `${date.format('YYYY-MM-DD')} ${time}`
    record.values.create_time = record.createDate
  }

  const daily = day === 0 ? place : turnOf(place, day, place % 2 ? 2 : 3)
  if (daily !== undefined) {
    const [content, next] = inTurn(dailyContents, daily)
    const hours = 1 + ((place * 11 + day * 37) % 17) / 2
    add('daily', '17:40:00', { textarea_content: content, input_hours: hours, textarea_next: next })
  }
  const visit = turnOf(place, day, 7)
  if (visit !== undefined) {
    const [input_customer, textarea_result] = inTurn(visits, visit)
    add('visit', '11:05:00', { input_customer, textarea_result })
  }
  const service = turnOf(place + 1, day, 11)
  if (service !== undefined) {
    const [input_customer, textarea_result] = inTurn(services, service)
    add('service', '15:20:00', { input_customer, textarea_result })
  }
  const comment = turnOf(place + 2, day, 9)
  if (comment !== undefined)
    add('comment', '09:30:00', {
      textarea_content: inTurn(comments, comment),
      pjr: [memberListEntry(db, person.identityId)],
    })
}

/** Creates the records when the work report is opened for the first time. */
export function ensureSampleWorkRecords(db: Db): void {
  if (db(state).isFilled) return
  db(state).isFilled = true
  const people = reportingPeople(db)
  for (let day = DAYS; day >= 0; day--) people.forEach((person, place) => fillDay(db, person, place, day))
}
