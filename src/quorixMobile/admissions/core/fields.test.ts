import { expect, test } from 'vitest'
import { firstProblem } from './checks'
import { formSections, shownItems } from './fields'
import { pictureSlots } from './pictureSlots'
import type { Plan } from './plans'
import type { FieldName, SignUp } from './signUp'

/** Returns the fields and pictures that the form shows for this sign-up. */
const shownFields = (signUp: SignUp, plan: Plan) =>
  formSections
    .flatMap((section) => shownItems(section, signUp, plan))
    .flatMap((item): { name: FieldName; isOptional?: boolean }[] => {
      if ('note' in item) return []
      return [{ name: 'slot' in item ? pictureSlots[item.slot].field : item.name, ...item }]
    })

let seed = 1
/** Returns a random code from "0" to "5". It is the same in every run. */
function randomCode() {
  seed = (seed * 48271) % 2147483647
  return String(seed % 6)
}

function validValue(field: FieldName) {
  if (field === 'contactNumber') return '13800000041'
  return /idCard$/i.test(field) ? '42010120150301000X' : randomCode()
}

test.each<Plan>([
  { family: 'firstYear', planType: '0' },
  { family: 'firstYear', planType: '1' },
  { family: 'transfer', planType: '0' },
])('the form shows every field that it requires, and requires every field with a star (%o)', (plan) => {
  for (let round = 0; round < 200; round++) {
    const signUp: SignUp = { custodyTwoRelationType: round % 2 ? randomCode() : '' }
    // Fills in the missing fields one by one, like a parent who follows the messages.
    for (let problem = firstProblem(signUp, plan); problem; problem = firstProblem(signUp, plan)) {
      const names = shownFields(signUp, plan).map(({ name }) => name)
      expect(names, problem.message).toContain(problem.field)
      signUp[problem.field] = validValue(problem.field)
    }
    const empty = shownFields(signUp, plan).filter(({ name, isOptional }) => !isOptional && !signUp[name])
    // Pupils with a passport may leave the region empty, although it has a star.
    expect(empty.filter(({ name }) => name !== 'studentArea')).toEqual([])
  }
})
