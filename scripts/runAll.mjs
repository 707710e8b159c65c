// Runs several scripts of package.json at the same time. Pass their names as arguments, the slowest script
// first.
import { runSideBySide } from './sideBySide.mjs'

const npm = process.env.npm_execpath
if (!npm) throw new Error('Start this through a script of package.json.')

await runSideBySide(
  process.argv
    .slice(2)
    .map((name) => ({ name, program: process.execPath, args: [npm, 'run', '--silent', name] })),
)
