/**
 * In place of the parser's table of two thousand named characters, four fifths of its weight: `rich-text` knows them,
 * and addresses are read with those below.
 */
export const htmlDecodeTree = new Uint16Array(0)
export const xmlDecodeTree = htmlDecodeTree
export const DecodingMode = {}
export class EntityDecoder {}
export const fromCodePoint = String.fromCodePoint

const named: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: '\'', colon: ':', tab: '\t', newline: '\n', sol: '/' }

export function decodeEntities(text: string) {
  return text.replace(/&(?:#x([\da-f]+)|#(\d+)|([a-z]+));?/gi, (whole, hex, number, name) => {
    const code = hex ? Number.parseInt(hex, 16) : Number(number)
    return name ? named[name.toLowerCase()] ?? whole : code <= 0x10FFFF ? String.fromCodePoint(code) : ''
  })
}
