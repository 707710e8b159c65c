import { expect, it } from 'vitest'
import { readEnvelope } from './client'
import { Refusal, TransportFailure } from './failure'
import { isNo } from './verdict'

it.each([
  ['{"status":500,"message":"人员不存在","data":null}', true],
  // What a server says that has stumbled over a deleted record.
  ['{"status":500,"message":null,"data":null}', true],
  ['<html>Service Unavailable', false],
  ['{"status":203,"message":"Token无效","data":null}', false],
])('%s is a no: %s', async (body, expected) => {
  expect(isNo(new Refusal(await readEnvelope(new Response(body))))).toBe(expected)
})

it.each([
  [404, true],
  [500, true],
  [502, false],
  // "Not now": whoever takes it for the answer empties fields, or takes a record for gone.
  [429, false],
])('the HTTP status %i is a no: %s', (status, expected) => {
  expect(isNo(new TransportFailure('status', '', status))).toBe(expected)
})
