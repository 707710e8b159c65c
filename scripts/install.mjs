// Makes a fresh machine ready: the packages of the lock file and, with --browser, a Chromium for the journeys.
import { execSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { findChromium, findProgram, HEADLESS_SHELL } from './programs.mjs'

const run = (command) =>
  execSync(command, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })

function installPackages() {
  const stamp = 'node_modules/.installed-lock'
  const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return
  console.log('Installing the packages. This takes a minute or two, and only the first time.')
  run('npm ci --include=dev')
  writeFileSync(stamp, lock)
}

function aptInstalls(browser) {
  try {
    run(`apt-get update -qq && apt-get install -y -qq --no-install-recommends ${browser} fonts-noto-cjk`)
    return true
  } catch {
    return false
  }
}

function installBrowser() {
  if (process.env.CHROMIUM || findProgram(HEADLESS_SHELL)) return
  const mayInstall = process.getuid?.() === 0 && findProgram('apt-get')
  if (mayInstall && aptInstalls(HEADLESS_SHELL)) return
  if (findChromium() || (mayInstall && aptInstalls('chromium'))) return
  console.error('The tests need Chromium: install it, or set CHROMIUM to the path of Chromium or Chrome.')
  process.exit(1)
}

if (process.argv.includes('--browser')) installBrowser()
installPackages()
