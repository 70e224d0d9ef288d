// Finds a Chromium: the CHROMIUM setting, one on PATH, or one that the system's packages bring.
import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import process from 'node:process'

// The one without windows needs half the time for the same pages.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'microsoft-edge']

function onPath() {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      const file = join(folder, name)
      try {
        accessSync(file, constants.X_OK)
        return file
      }
      catch {}
    }
  }
}

export function chromium() {
  const found = process.env.CHROMIUM || onPath()
  if (found)
    return found
  if (process.platform === 'linux' && process.getuid?.() === 0) {
    console.log('Installing Chromium and Chinese fonts with the system\'s packages …')
    try {
      execFileSync('apt-get', ['update', '-qq'], { stdio: 'ignore' })
      execFileSync('apt-get', ['install', '-y', '-qq', 'chromium-headless-shell', 'fonts-noto-cjk'], { stdio: 'ignore' })
    }
    catch {}
    const installed = onPath()
    if (installed)
      return installed
  }
  throw new Error('No Chromium found. Install Chromium or Chrome, or name its file in the setting CHROMIUM.')
}
