// node e2e/oldBrowsers/run.mjs PROGRAM [ENTRY …]: entries of the phone's home, from dist/ in an old Chromium.
import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { setTimeout as pause } from 'node:timers/promises'
import { pathToFileURL } from 'node:url'
import { createBackend } from '@simulator/gateways/backend'
import { launcherGroups, type LauncherEntry } from '@simulator/phone/home/launcher'
import { serveBuiltSite } from '@simulator/server/builtSite'
import { DEFAULT_IDENTITY } from '@simulator/world/people'
import { fromRoot } from '../../build/paths'
import { startOldBrowser, type Tab } from './devTools'
import { standInShell, withOlderScripts } from './standInShell'

const LOOK_EVERY_MS = 2000
const MOST_LOOKS = 12
const FOLDER = fromRoot('screens')

/** One of each module, and each that loads a heavy library. */
const USUAL = [
  ...[
    '公司门户',
    '客户',
    '客户往来',
    '汇集中心',
    '新增工单',
    '编辑图文',
    '设备看板',
    '点检指南',
    '桌面日期控件',
  ],
  ...['密码登录', '机构及人员管理', '设置', '通讯录', '人脸录入', '人脸管理', '日程', '关于我们'],
]

const [program = '', ...named] = process.argv.slice(2)
const wanted = named.length ? named : USUAL
const all = launcherGroups.flatMap(({ entries }) => entries)
const entries = wanted.map((name) => all.find((entry) => entry.name === name) ?? name)

const unknown = entries.filter((entry) => typeof entry === 'string')
if (unknown.length) throw new Error(`No entry is called ${unknown.join(' or ')}.`)
if (!existsSync(fromRoot('dist'))) throw new Error('Run "npm run build" first.')

const browser = startOldBrowser(program)
const version = await browser.version()
const target = `chrome${/\d+/.exec(version)![0]}`
const backend = withOlderScripts(createBackend(), target)
const { port, close } = await serveBuiltSite(backend)
console.log(version)

function addressOf({ path }: LauncherEntry, token: string) {
  const [, module = '', route = ''] = /^\/(\w+)\/(.*)$/s.exec(path) ?? []
  const page = pathToFileURL(fromRoot(`dist/${module}/index.html`)).href
  return `${page}#/${route.replace(/:token(?=\?|$)/, encodeURIComponent(token))}`
}

/** Until two looks are alike. It does not watch the page's work: the watch would not run in an old browser. */
async function pictureAtRest(tab: Tab) {
  let last = await tab.picture()
  for (let look = 0; look < MOST_LOOKS; look++) {
    await pause(LOOK_EVERY_MS)
    const now = await tab.picture()
    if (look > 1 && now.equals(last)) break
    last = now
  }
  return last
}

async function show(entry: LauncherEntry) {
  const loginInfo = backend.loginInfo(entry.signedInAs ?? DEFAULT_IDENTITY, port)
  const token = loginInfo?.token ?? ''
  const device = { appKey: 'RUF', deviceType: 'android', navTopPadding: 20, navBottomPadding: 0 }
  const params = entry.params && JSON.stringify(entry.params)
  const shell = await standInShell({ ...device, loginInfo, token, params }, port, target)
  const tab = await browser.openTab(addressOf(entry, token), shell)
  const file = `${FOLDER}/${target}-${entry.name}.png`
  writeFileSync(file, await pictureAtRest(tab))
  console.log([file, ...new Set(tab.errors)].join('\n  '))
  await tab.close()
}

mkdirSync(FOLDER, { recursive: true })
for (const entry of entries as LauncherEntry[]) await show(entry)
browser.close()
close()
