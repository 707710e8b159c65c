import { expect, it } from 'vitest'
import { Refusal, TransportFailure } from './failure'
import { readEnvelopeOr500 } from './readEnvelope'
import { isServerRefusal } from './serverRefusal'

it.each([
  ['{"status":500,"message":"人员不存在","data":null}', true],
  // Servers respond like this if they fail because a record was deleted.
  ['{"status":500,"message":null,"data":null}', true],
  ['<html>Service Unavailable', false],
  ['{"status":203,"message":"Token无效","data":null}', false],
])(
  'isServerRefusal recognises from the response whether the server has refused the request: %s (%s)',
  async (body, expected) => {
    expect(isServerRefusal(new Refusal(await readEnvelopeOr500(new Response(body))))).toBe(expected)
  },
)

it.each([
  [404, true],
  [500, true],
  [502, false],
  // 429 means "not now". If it counted as a refusal, fields would be cleared, or a record would seem to be
  // deleted.
  [429, false],
])(
  'isServerRefusal recognises from the HTTP status whether the server has refused the request: %i (%s)',
  (status, expected) => {
    expect(isServerRefusal(new TransportFailure('status', '', status))).toBe(expected)
  },
)
