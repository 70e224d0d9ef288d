import { constant } from '@/services/words/constant'

/** A number plate in the parts that a form asks for. */
export interface Plate {
  province: string
  letter: string
  number: string
  /** How many characters the number has room for */
  boxes: number
  /** Not of the usual kind: typed as it stands */
  free?: string
}

/** An ordinary plate has five characters after its letter, one for new energy six. */
const ORDINARY = 5

export function readPlate(text = ''): Plate {
  const [province = '', letter = '', ...number] = text
  if (province && !constant.provinceAbb.includes(province))
    return { province: '', letter: '', number: '', boxes: 6, free: text }
  return { province, letter, number: number.join(''), boxes: number.length < ORDINARY ? 6 : number.length }
}

/** The plate as the server takes it, or nothing as long as a part is missing. */
export function writePlate({ province, letter, number, free }: Plate): string {
  if (free !== undefined)
    return free.trim()
  return province && letter && number.length >= ORDINARY ? province + letter + number : ''
}
