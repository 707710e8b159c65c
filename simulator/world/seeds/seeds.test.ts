import { expect, test } from 'vitest'
import { createDb } from '../db'
import { findFile } from '../files'
import { findOrgan, organs, pathNameOf } from '../organs'
import { peopleOfUnit } from '../people'
import { allUnits, COMPANY, LARGE_COMPANY } from '../units'

const { db } = createDb()
const everybody = allUnits(db).flatMap(({ enterpriseId }) => peopleOfUnit(db, enterpriseId))

test('the sample companies have the expected number of members', () => {
  expect([COMPANY, LARGE_COMPANY].map((unitId) => peopleOfUnit(db, unitId).length)).toEqual([300, 2000])
  expect(pathNameOf(db, 'organ-sales-east-1')).toBe('青禾科技有限公司/销售部/华东大区/杭州组')
})

test('sample people only belong to organisations of their own unit', () => {
  const misplaced = everybody.filter(
    ({ postName, organIds, enterpriseId }) =>
      !postName || organIds.some((organId) => findOrgan(db, organId)?.enterpriseId !== enterpriseId),
  )
  expect(misplaced).toEqual([])
})

test('all photos and logos of the sample data exist as files', () => {
  const fileIds = new Set([
    ...everybody.map((one) => one.userPhoto),
    ...allUnits(db).map((one) => one.enterpriseLogo),
  ])
  expect([...fileIds].filter((fileId) => !findFile(db, fileId ?? ''))).toEqual([''])
})

test('ids, mobile numbers and names in the sample data are unique', () => {
  const users = [...new Map(everybody.map((person) => [person.userId, person])).values()]
  const lists = [
    db(organs).map(({ organId }) => organId),
    users.map(({ mobile }) => mobile),
    peopleOfUnit(db, COMPANY).map(({ realName }) => realName),
  ]
  for (const list of lists) expect(new Set(list).size).toBe(list.length)
})
