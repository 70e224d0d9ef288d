/** What the back ends are asked with. `requests.txt` names the fields of each endpoint, and who sends anything else is told. */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'

/** `likeFlag=97022001|97022002` knows two codes, and `note?` may be missing. */
interface Field { needed: boolean, codes?: string[] }

function fieldOf(text: string): [string, Field] {
  const [, name, open, codes] = /^([^?=]+)(\??)(?:=(.+))?$/.exec(text)!
  return [name, { needed: !open, codes: codes?.split('|') }]
}

const endpoints = new Map(readFileSync(join(__dirname, 'requests.txt'), 'utf8').trim().split('\n').map((line) => {
  const [method, path, ...fields] = line.split(' ')
  return [`${method} ${path}`, new Map(fields.map(fieldOf))]
}))

const ROW = 'a row'

/** Whoever signs a request names himself. */
const signature = ['clientId', 'timestamp', 'nonce', 'sign']

/**
 * Each field that holds something, however deep, with its values: `param.city`, `files[].type`, and `days.*` where dates or ids are names.
 * Each row of a list stands there by itself, too, as `files[]`.
 */
function fieldsOf(data: unknown, name = ''): [string, string][] {
  if (Array.isArray(data))
    return data.flatMap(value => value && typeof value === 'object' ? [[`${name}[]`, ROW], ...fieldsOf(value, `${name}[]`)] : fieldsOf(value, `${name}[]`))
  if (data && typeof data === 'object')
    return Object.entries(data).flatMap(([field, value]) => fieldsOf(value, [name, /^\d/.test(field) ? '*' : field].filter(Boolean).join('.')))
  return data === undefined || data === null || data === '' ? [] : [[name, String(data)]]
}

/** What is wrong with a request, as a list of words. Where there may be `gaps`, nothing is lacking. */
export function wrongIn(endpoint: string, query: Record<string, string>, body: unknown, gaps: boolean): string[] {
  const fields = endpoints.get(endpoint)
  const sent = [...fieldsOf(query).filter(([name]) => !signature.includes(name)), ...fieldsOf(body)]
  const said = sent.filter(([, value]) => value !== ROW)
  if (!fields)
    return [`is missing in backend/requests.txt: "${[endpoint, ...new Set(said.map(([name]) => name))].join(' ')}"`]
  const times = (name: string, all = said) => all.filter(([other]) => other === name).length
  /** Every row needs its own. */
  const rowsOf = (name: string) => times(name.slice(0, name.lastIndexOf('[].') + 2), sent.filter(([, value]) => value === ROW))
  return [
    ...[...fields].filter(([name, { needed }]) => needed && !gaps && times(name) < Math.max(1, name.includes('[].') ? rowsOf(name) : 1)).map(([name]) => `lacks ${name}`),
    ...said.flatMap(([name, value]) => {
      const field = fields.get(name)
      if (!field)
        return `has ${name}, which backend/requests.txt does not know`
      return /^(?:undefined|null|NaN|\[object .*)$/.test(value) || (field.codes && !field.codes.includes(value)) ? `says ${name} is ${value}` : []
    }),
  ]
}
