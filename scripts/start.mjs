// Shows the app in a browser with everything it needs. PORT moves its three servers.
import { spawn } from 'node:child_process'
import process from 'node:process'
import { install, root } from './lib/install.mjs'

// What ends npm does not reach this script. Without npm it may outlast the shell that has started it.
if (process.env.npm_lifecycle_event)
  await import('./lib/with-parent.mjs')

install()

const port = Number(process.env.PORT ?? 5173)
const uni = 'node_modules/@dcloudio/vite-plugin-uni/bin/uni.js'
const servers = {
  'app': [uni, '-p', 'app-web', '--port', port, '--strictPort'],
  'pages': [uni, '--base', '/quro_new_h5/', '--port', port + 1, '--strictPort'],
  'back end': ['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'backend/index.ts'],
}
const env = { ...process.env, PORT: String(port), NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --import ${new URL('lib/with-parent.mjs', import.meta.url)}` }

for (const [name, command] of Object.entries(servers)) {
  const child = spawn(process.execPath, command.map(String), { cwd: root, env, stdio: ['ignore', 'pipe', 'pipe'] })
  let words = ''
  const listen = (text) => {
    words = (words + text).slice(-2000)
    // What the app says while it runs is worth reading; what the servers say at their start is not.
    if (/error/i.test(text))
      process.stderr.write(text)
  }
  child.stdout.on('data', data => listen(String(data)))
  child.stderr.on('data', data => listen(String(data)))
  child.on('exit', () => {
    console.error(`The server of the ${name} has ended:\n${words}`)
    process.exit(1)
  })
  process.on('exit', () => child.kill())
}

for (const signal of ['SIGINT', 'SIGTERM'])
  process.on(signal, () => process.exit())

async function answers(url) {
  while (!await fetch(url).then(answer => answer.ok, () => false))
    await new Promise(done => setTimeout(done, 200))
}

await Promise.all([`${port}/src/main.ts`, `${port + 1}/quro_new_h5/src/main.ts`, `${port + 2}/test/requests`].map(place => answers(`http://localhost:${place}`)))
console.log(`\n  Quro runs at http://localhost:${port}\n`)
