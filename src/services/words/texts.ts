import type { Code } from '../records'
import { same } from './constant'

/** What a text holds as JSON: records carry some of their fields so, and codes and links come from anywhere. A broken one holds nothing. */
export function readJson<T>(text: string | undefined, byDefault: T): T {
  try {
    return JSON.parse(text || 'null') ?? byDefault
  }
  catch {
    return byDefault
  }
}

/** Keeps the first three and the last four digits of a number. */
export const phoneDesensitization = (mobile: string) => mobile.replace(/(\d{3})\d*(\d{4})/, '$1****$2')

/** A mobile number of the mainland. */
export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

export const isMail = (text: string) => /^\w+(?:[-+.]\w+)*@\w+(?:[-.]\w+)*\.\w+$/.test(text)

/** An address to which invoices are sent: it ends in two to six letters or digits. */
export const isInvoiceMail = (text: string) => /^[\w.-]+@(?:[a-z\d-]+\.)+[a-z\d]{2,6}$/i.test(text)

/** Missing or blank; the number 0 is neither. */
export const isEmpty = (value: unknown) => value == null || !String(value).trim()

export function getLabelByCode(code: string | number, list: { code: string | number, value: string }[]) {
  return list.find(item => same(item.code, code))?.value
}

/** A mainland identity number */
export const idCard = (text: string) => /^[1-9]\d{5}[1-9]\d{3}(?:0\d|1[0-2])(?:[0-2]\d|3[01])\d{3}[\dX]$/.test(text)

interface Attachment {
  attach_type?: Code
  attachType?: Code
  file_path?: string
  filePath?: string
}

/** Paths of the attachments of a type; the server writes "…/null" where a file is missing. */
export function getValidAttachPathByType(list: Attachment[] = [], type: number): string[] {
  return list
    .filter(item => same(item.attach_type ?? item.attachType, type))
    .map(item => item.filePath ?? item.file_path ?? '')
    .filter(path => path && !path.endsWith('/null'))
}
