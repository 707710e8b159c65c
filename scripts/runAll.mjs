// Runs the named scripts of package.json side by side. Name the longest first.
import { runSideBySide } from './sideBySide.mjs'

const npm = process.env.npm_execpath
if (!npm) throw new Error('Start this through a script of package.json.')

await runSideBySide(
  process.argv
    .slice(2)
    .map((name) => ({ name, program: process.execPath, args: [npm, 'run', '--silent', name] })),
)
