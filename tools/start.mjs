// `npm start`: the application with the demo platform on one port. `--dev` serves it from its sources, with live reload.
import { spawn } from 'node:child_process'
import { install, root } from './install.mjs'

const dev = process.argv.includes('--dev')
if (dev) install()
else await import('./build.mjs')

const server = spawn(process.execPath, ['--import', 'tsx', 'platform/main.ts', ...process.argv.slice(2)], { cwd: root, stdio: 'inherit' })
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal))
server.on('exit', code => process.exit(code ?? 0))
