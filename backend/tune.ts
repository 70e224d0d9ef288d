/** A quiet tune of eight seconds, as a WAV file. */
const RATE = 11025
/**
 * Half a second is 5512.5 samples, not a whole number, so only the total is rounded: 16 * 5512.5 =
 * 88200.
 */
const STEP = RATE / 2
const notes = [220, 330, 440, 554, 440, 330, 247, 370, 494, 587, 494, 370, 220, 277, 330, 440]

export function tune(): Uint8Array<ArrayBuffer> {
  const length = Math.floor(notes.length * STEP)
  const sound = new Uint8Array(44 + length)
  const head = new DataView(sound.buffer)
  const text = (at: number, letters: string) => Array.from(letters).forEach((letter, i) => head.setUint8(at + i, letter.charCodeAt(0)))
  text(0, 'RIFF')
  head.setUint32(4, 36 + length, true)
  text(8, 'WAVEfmt ')
  head.setUint32(16, 16, true)
  // Plain samples, one channel, a byte each
  head.setUint16(20, 1, true)
  head.setUint16(22, 1, true)
  head.setUint32(24, RATE, true)
  head.setUint32(28, RATE, true)
  head.setUint16(32, 1, true)
  head.setUint16(34, 8, true)
  text(36, 'data')
  head.setUint32(40, length, true)
  for (let i = 0; i < length; i++) {
    // The remainder starts the time anew for each note: sample 5513 lies half a sample into the
    // second.
    const since = i % STEP / RATE
    const tone = Math.sin(2 * Math.PI * notes[Math.floor(i / STEP)] * since)
    // Stays between 88 and 168, within a byte; exp(-2.5) leaves about 8% at a note's end.
    sound[44 + i] = 128 + 40 * tone * Math.exp(-5 * since)
  }
  return sound
}
