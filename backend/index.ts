import { join } from 'node:path'
import process from 'node:process'
import { serve } from '@hono/node-server'
import { app } from './server'
import { world } from './world'
import './areas'

// Settings of the build are the back end's too: it knows the same secrets.
process.loadEnvFile(join(__dirname, '../.env'))

world.reset()
serve({ fetch: app.fetch, port: Number(new URL(world.origin).port), hostname: 'localhost' }, () => console.log(`Back end: ${world.origin}`))
