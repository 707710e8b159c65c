// Makes a fresh machine ready: the packages of the lock file and, with --browser, a Chromium for the journeys.
import { execSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { findChromium, findProgram } from './programs.mjs'

const run = (command) =>
  execSync(command, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })

function installPackages() {
  const stamp = 'node_modules/.installed-lock'
  const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return
  run('npm ci --include=dev')
  writeFileSync(stamp, lock)
}

function installBrowser() {
  if (findChromium()) return
  if (process.getuid?.() !== 0 || !findProgram('apt-get')) {
    console.error('The tests need Chromium: install it, or set CHROMIUM to the path of Chromium or Chrome.')
    process.exit(1)
  }
  run('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium fonts-noto-cjk')
}

if (process.argv.includes('--browser')) installBrowser()
installPackages()
