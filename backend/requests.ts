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

/** Whoever signs a request names himself. */
const signature = ['clientId', 'timestamp', 'nonce', 'sign']

/** Each field that holds something, however deep, with its values: `param.city`, `files[].type`, and `days.*` where dates or ids are names */
function fieldsOf(data: unknown, name = ''): [string, string][] {
  if (Array.isArray(data))
    return data.flatMap(value => fieldsOf(value, `${name}[]`))
  if (data && typeof data === 'object')
    return Object.entries(data).flatMap(([field, value]) => fieldsOf(value, [name, /^\d/.test(field) ? '*' : field].filter(Boolean).join('.')))
  return data === undefined || data === null || data === '' ? [] : [[name, String(data)]]
}

/** What is wrong with a request, as a list of words. Where there may be `gaps`, nothing is lacking. */
export function wrongIn(endpoint: string, query: Record<string, string>, body: unknown, gaps: boolean): string[] {
  const fields = endpoints.get(endpoint)
  const sent = [...fieldsOf(query).filter(([name]) => !signature.includes(name)), ...fieldsOf(body)]
  if (!fields)
    return [`is missing in backend/requests.txt: "${[endpoint, ...new Set(sent.map(([name]) => name))].join(' ')}"`]
  return [
    ...[...fields].filter(([name, { needed }]) => needed && !gaps && !sent.some(([other]) => other === name)).map(([name]) => `lacks ${name}`),
    ...sent.flatMap(([name, value]) => {
      const field = fields.get(name)
      if (!field)
        return `has ${name}, which backend/requests.txt does not know`
      return /^(?:undefined|null|NaN|\[object .*)$/.test(value) || (field.codes && !field.codes.includes(value)) ? `says ${name} is ${value}` : []
    }),
  ]
}
