import { buildSimulatorPages } from '../../simulator/server/builtSite'

export default async function setUp() {
  // The test runner's own value would give the pages a development build of Vue.
  const { NODE_ENV } = process.env
  process.env.NODE_ENV = 'production'
  await buildSimulatorPages()
  process.env.NODE_ENV = NODE_ENV
}
