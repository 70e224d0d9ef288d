// Shows the app in a browser with everything it needs. PORT moves its three servers.
import { spawn } from 'node:child_process'
import process from 'node:process'
import { install, root } from './lib/install.mjs'

install()

const port = Number(process.env.PORT ?? 5173)
const uni = 'node_modules/@dcloudio/vite-plugin-uni/bin/uni.js'
const servers = {
  'app': [uni, '-p', 'app-web', '--port', port, '--strictPort'],
  'pages': [uni, '--base', '/quro_new_h5/', '--port', port + 1, '--strictPort'],
  'back end': ['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'backend/index.ts'],
}

let ending = false
let children = []

function end(code = 0) {
  if (ending)
    return
  ending = true
  for (const child of children)
    child.kill()
  process.exit(code)
}

children = Object.entries(servers).map(([name, command]) => {
  const child = spawn(process.execPath, command.map(String), { cwd: root, env: { ...process.env, PORT: String(port) }, stdio: ['ignore', 'pipe', 'pipe'] })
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
    if (ending)
      return
    console.error(`The server of the ${name} has ended:\n${words}`)
    end(1)
  })
  return child
})

process.on('SIGINT', () => end())
process.on('SIGTERM', () => end())

async function answers(url) {
  while (!await fetch(url).then(answer => answer.ok, () => false))
    await new Promise(done => setTimeout(done, 200))
}

await Promise.all([answers(`http://localhost:${port}/src/main.ts`), answers(`http://localhost:${port + 2}/test/requests`)])
console.log(`\n  Quro runs at http://localhost:${port}\n`)
