import { join } from 'node:path'
import process from 'node:process'
import { serve } from '@hono/node-server'
import { app } from './server'
import { world } from './world'
import './areas'

// Settings of the build are the back end's too: it knows the same secrets.
process.loadEnvFile(join(__dirname, '../.env'))

const port = Number(process.env.PORT ?? 5173) + 2
world.origin = `http://localhost:${port}`
world.reset()
serve({ fetch: app.fetch, port, hostname: 'localhost' }, () => console.log(`Back end: ${world.origin}`))
