import { execFileSync } from 'node:child_process'
import { statSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = join(dirname(fileURLToPath(import.meta.url)), '../..')

const changed = file => statSync(join(root, file), { throwIfNoEntry: false })?.mtimeMs ?? 0

/** Installs the packages when they are missing or older than the lock file. */
export function install() {
  if (changed('package-lock.json') <= changed('node_modules/.package-lock.json'))
    return
  console.log('Installing packages …')
  execFileSync('npm', ['install', '--no-audit', '--no-fund'], { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' })
}
