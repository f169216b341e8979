// `npm run build`: the application alone, in dist/.
import { install, run } from './install.mjs'

install()
run('node', ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'])
