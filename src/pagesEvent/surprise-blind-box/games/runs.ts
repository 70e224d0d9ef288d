/** How the light and the wheel come to the prize that the server has drawn. */

const FAST = 30
/** Prizes around the grid's button */
export const RING = 8

/** The light's places in the ring, and how long it waits before each: thirty fast steps, then slow ones up to the prize. */
export function stepsTo(prize: number): { place: number, wait: number }[] {
  const slow = (prize - FAST % RING + RING) % RING + 1
  return Array.from({ length: FAST + slow }, (_, step) => ({ place: step % RING, wait: step < FAST ? 100 : step === FAST ? 600 : 500 }))
}

/** Six turns, and as many sectors as bring the prize to the top; each turn takes half a second. */
export function turnTo(prize: number, prizes: number) {
  const angle = 6 * 360 + 360 / prizes * (prizes - prize)
  return { angle, ms: angle / 360 * 500 }
}

/** The wheel without its prizes, 320 wide: the first sector points up, the others follow clockwise. */
export function wheelPicture(prizes: number): string {
  const [ring, sector] = [155, 150]
  const at = (turn: number) => [Math.sin, (angle: number) => -Math.cos(angle)].map(side => (160 + sector * side(turn * 2 * Math.PI)).toFixed(2)).join(' ')
  const light = Array.from({ length: prizes }, (_, i) => i % 2 ? `<path fill="#edf2f1" d="M160 160 L${at((i - 0.5) / prizes)} A${sector} ${sector} 0 0 1 ${at((i + 0.5) / prizes)}Z"/>` : '').join('')
  const circle = (r: number, look: string) => `<circle cx="160" cy="160" r="${r}" ${look}/>`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="640" viewBox="0 0 320 320">${circle(sector, 'fill="#bcd0cb"')}${light}${circle(sector, 'fill="none" stroke="#7aa79b" stroke-width="5"')}${circle(ring, 'fill="none" stroke="#487f70" stroke-width="10"')}</svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
