// What a fresh clone needs before anything else runs: the packages, from the lock file.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createHash } from 'node:crypto'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))

/** Runs a program of the project's in its folder and ends this one when it fails. */
export function run(command, args, options = {}) {
  const { status, signal } = spawnSync(command, args, { cwd: root, stdio: 'inherit', shell: process.platform === 'win32', ...options })
  if (status) process.exit(status)
  if (signal) process.exit(1)
}

export function install() {
  const wanted = createHash('sha256').update(readFileSync(`${root}/package-lock.json`)).digest('hex')
  const mark = `${root}/node_modules/.installed`
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return
  console.log('Installing what is missing …')
  run('npm', ['ci', '--no-fund', '--no-audit', '--loglevel=error'])
  writeFileSync(mark, wanted)
}
