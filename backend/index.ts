import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { serve } from '@hono/node-server'
import { app } from './server'
import { isNewcomer, world } from './world'
import './areas'

// Settings of the build are the back end's too: it knows the same secrets.
process.loadEnvFile(join(__dirname, '../.env'))

world.reset()

/** A saved file starts this anew below the same parent. Whoever was logged in still is. */
const people = join(tmpdir(), `quro-${process.ppid}.json`)
if (existsSync(people)) {
  const { newcomers, sessions } = JSON.parse(readFileSync(people, 'utf8'))
  world.users.push(...newcomers)
  sessions.forEach(([token, id]: string[]) => world.sessions.set(token, { user: world.users.find(user => user.id === id) }))
}
process.on('SIGTERM', () => process.exit())
process.on('exit', () => writeFileSync(people, JSON.stringify({
  newcomers: world.users.filter(isNewcomer),
  sessions: Array.from(world.sessions, ([token, { user }]) => [token, user?.id]),
})))

serve({ fetch: app.fetch, port: Number(new URL(world.origin).port), hostname: 'localhost' }, () => console.log(`Back end: ${world.origin}`))
