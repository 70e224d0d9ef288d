// Ends this process with the one that has started it, however that one ended.
import process from 'node:process'

const parent = process.ppid
setInterval(() => process.ppid !== parent && process.exit(), 500).unref()
