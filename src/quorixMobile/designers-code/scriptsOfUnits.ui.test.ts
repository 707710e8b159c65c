import { ALUMNI } from '@simulator/world/seeds/units'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, see, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const DEFINITIONS = ['h5StyleStr', 'relationCardStyleJson', 'formStructureStr']

/**
 * Adds a script and a style sheet to each page and form that the server sends. The script changes the name of
 * the window.
 */
function withCode(field: string, value: unknown): unknown {
  if (!DEFINITIONS.includes(field) || typeof value !== 'string') return value
  const definition = JSON.parse(value) as { config?: object }
  const eventScript = [{ key: 'mounted', func: 'window.name = "a script has run"' }]
  return JSON.stringify({
    ...definition,
    config: { ...definition.config, eventScript, styleSheets: '.marked { color: red }' },
  })
}

async function open(path: string, identityId?: string) {
  window.name = ''
  const { backend, open: openPage } = prepareMainModule(identityId)
  const answer = backend.fetch
  backend.fetch = async (request) => Response.json(JSON.parse(await (await answer(request)).text(), withCode))
  await openPage(path)
}

test.each([
  ["the unit's card", '/nativeload/enterpriseCard?enterpriseId=unit-1', '关于我们'],
  ['a personal card', '/nativeload/personalCard/unit-1/card-liqiang', '客户经理'],
])('scripts of the own unit run: %s', async (_, path, text) => {
  await open(path)
  await see(text)
  await eventually(() => expect(window.name).toBe('a script has run'))
})

test.each([
  ["the unit's card", '/nativeload/enterpriseCard?enterpriseId=unit-4', '学校简介'],
  // The link names the own unit, but the card belongs to another one.
  ['a personal card', '/nativeload/personalCard/unit-1/card-wangfang-trade', '采购顾问'],
])('scripts of another unit never run, but its style sheet applies: %s', async (_, path, text) => {
  await open(path)
  await see(text)
  const rules = [...document.styleSheets].flatMap(({ cssRules }) => [...cssRules])
  expect(rules.map(({ cssText }) => cssText).join()).toMatch(/\.wqms-\S+ \.marked/)
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(window.name).toBe('')
})

test.each([
  ['run if the app has switched to the unit', 'identity-zhaolei', 'a script has run'],
  ['never run if the app is signed in to another unit', 'identity-liqiang', ''],
])('scripts in the form for new alumni %s', async (_, identityId, name) => {
  await open(`/userjoin/joinxiaoyou?enterpriseId=${ALUMNI}`, identityId)
  await tap('手动填写信息>')
  await eventually(() => expect(document.querySelector('.fm-form input')).not.toBeNull())
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(window.name).toBe(name)
})
