/** Draws the stand-in's film, a short drive: `npx tsx scripts/assets/film.ts`. Needs ffmpeg. */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import process from 'node:process'
import { chromium as browser } from 'playwright-core'
import { chance, pine, place, ridge, svg, vehicle } from '../../backend/pictures/motifs'
import { chromium } from '../lib/chromium.mjs'

// Drawn twice as large, it fills a phone's screen without a blur.
const [width, height, scale, seconds, rate] = [540, 960, 2, 6, 24]
const road = height * 0.8

/** A strip of land that passes by; the nearer, the faster. */
interface Strip { speed: number, drawing: string }

function strips(): [behind: Strip[], before: Strip[]] {
  // One source of random numbers serves the strips in the order below, so one more tree in a strip
  // also redraws those after it.
  const random = chance('drive')
  // A strip must still fill the frame when the film ends: at speed 14 it is 540 + 14 * 6 = 624
  // wide, at 620 it is 4260.
  const long = (speed: number) => width + speed * seconds
  const hills = (speed: number, top: number, tall: number, color: string) =>
    ({ speed, drawing: `<path fill="${color}" d="${ridge(random, long(speed), top, tall, road, 0.5)}"/>` })
  const trees = (speed: number, count: number, y: number, size: number, color: string) =>
    ({ speed, drawing: Array.from({ length: count }, () => pine(random() * long(speed), y, size * (0.7 + random() * 0.6), color)).join('') })
  // Far to near within a list, since later drawings cover earlier ones. frame puts the first list
  // under the road and the car, the second over them.
  return [
    [hills(14, 420, 190, '#c7a39a'), hills(34, 540, 120, '#8f7a83'), hills(70, 620, 90, '#4b5a60'), trees(130, 16, road - 14, 120, '#2f4a47'), trees(190, 12, road, 170, '#20393a')],
    [trees(620, 9, height + 30, 300, '#0d1c20')],
  ]
}

const [behind, before] = strips()

function frame(time: number): string {
  const pass = (list: Strip[]) => list.map(({ speed, drawing }) => `<g transform="translate(${-speed * time} 0)">${drawing}</g>`).join('')
  const bounce = Math.sin(time * 9) * 1.6 + Math.sin(time * 23) * 0.7
  const car = vehicle({ body: '#b9622f', dark: '#85431d', glass: '#202a2f', trim: '#22282a' }, { turn: time * 420 })
  // Thirty marks, 150 apart, outlast the drive: at 6 s they have moved 1980, and the last stands
  // at 4350 - 1980 = 2370, well to the right of the frame.
  const lines = Array.from({ length: 30 }, (_, i) => `<rect x="${i * 150 - time * 330}" y="${road + 62}" width="70" height="5" fill="#e9d9b8" opacity=".7"/>`).join('')
  return svg(width, height, `
    <defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#24455a"/><stop offset=".5" stop-color="#d98f62"/><stop offset=".75" stop-color="#f6d7a5"/></linearGradient></defs>
    <rect width="${width}" height="${height}" fill="url(#s)"/>
    <circle cx="370" cy="${330 + time * 9}" r="52" fill="#ffe9c0"/>
    ${pass(behind)}
    <rect y="${road - 2}" width="${width}" height="${height}" fill="#1d2b30"/><rect y="${road + 22}" width="${width}" height="86" fill="#2c3c44"/>${lines}
    ${place(car, 110, road + 52 - 190 * 0.8 + bounce, 0.8)}
    ${pass(before)}`)
}

async function film() {
  const file = join(__dirname, '../../backend/pictures/drive.mp4')
  // ffmpeg reads the pictures from its stdin, so frames need no files of their own, and -y
  // replaces the old film. yuv420p wants even sizes, which doubling 540 and 960 gives.
  const encoder = spawn('ffmpeg', ['-y', '-loglevel', 'error', '-f', 'image2pipe', '-framerate', String(rate), '-i', '-', '-c:v', 'libx264', '-preset', 'veryslow', '-crf', '30', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', file], { stdio: ['pipe', 'inherit', 'inherit'] })
  const chrome = await browser.launch({ executablePath: chromium() })
  const page = await chrome.newPage({ viewport: { width, height }, deviceScaleFactor: scale })
  for (let i = 0; i < seconds * rate; i++) {
    await page.setContent(`<style>body{margin:0}svg{display:block}</style>${frame(i / rate)}`)
    // The pipe carries no frame numbers: order is time, so the 144 frames are drawn one after
    // another.
    encoder.stdin.write(await page.screenshot())
  }
  // Tells ffmpeg that the film is complete; the exit awaited below would not come without it.
  // Listening starts in the same turn, so the exit cannot slip by.
  encoder.stdin.end()
  await Promise.all([chrome.close(), once(encoder, 'exit').then(([code]) => process.exitCode = code)])
}
film()
