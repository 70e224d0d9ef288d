/*
 * Turns a square grid of booleans into the bytes of a greyscale PNG. The picture is built from
 * chunks, each framed with its length and a checksum over type and content. Its width is taken
 * from the number of rows, so every row needs as many cells as there are rows.
 */
import { Buffer } from 'node:buffer'
import { deflateSync } from 'node:zlib'

function crc(bytes: Uint8Array): number {
  let sum = ~0
  for (const byte of bytes) {
    sum ^= byte
    for (let bit = 0; bit < 8; bit++)
      sum = sum & 1 ? sum >>> 1 ^ 0xEDB88320 : sum >>> 1
  }
  // The bit operators leave a signed number, and writeUInt32BE throws on a negative one.
  return ~sum >>> 0
}

function chunk(type: string, content: Uint8Array): Buffer {
  const body = Buffer.concat([Buffer.from(type), content])
  const ends = Buffer.alloc(8)
  ends.writeUInt32BE(content.length, 0)
  ends.writeUInt32BE(crc(body), 4)
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)])
}

/** A square picture of dark and light cells, each some pixels wide. */
export function png(cells: boolean[][], scale = 12): Buffer {
  const size = cells.length * scale
  const header = Buffer.alloc(13)
  header.writeUInt32BE(size, 0)
  header.writeUInt32BE(size, 4)
  // Eight bits of grey
  header[8] = 8
  const rows = cells.flatMap((row) => {
    // Each line of a PNG starts with its filter type; 0 means unfiltered.
    const line = Buffer.from([0, ...row.flatMap(dark => Array.from<number>({ length: scale }).fill(dark ? 0 : 255))])
    return Array.from<Buffer>({ length: scale }).fill(line)
  })
  return Buffer.concat([Buffer.from('\x89PNG\r\n\x1A\n', 'latin1'), chunk('IHDR', header), chunk('IDAT', deflateSync(Buffer.concat(rows))), chunk('IEND', Buffer.alloc(0))])
}
