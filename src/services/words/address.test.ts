import { describe, expect, it } from 'vitest'
import { expectedSignature } from '../../../backend/signature'
import { getSignature } from '../clients/signing'
import { fill, parse, withQuery } from './address'

describe('the signature', () => {
  const secret = '000000000000000000000000000000005eed'
  it.each([
    ['a GET without data', '/api/c2app/app/common/queryDictByType', { type: '1004' }],
    ['Chinese and signs', '/api/c2app/content/queryPage', { keyWord: '川西 & 稻城=亚丁?', city: '' }],
    ['only its own fields', '/api/c2app/x/42', {}],
  ])('of %s is what the back end expects', (_, path, fields) => {
    const all = { ...fields, clientId: 'c', nonce: 'N-1', timestamp: '1700000000000' }
    const text = `${path}?${Object.entries(all).map(pair => pair.join('=')).join('&')}`
    expect(getSignature(text, secret, all.timestamp, all.nonce)).toBe(expectedSignature(path, all, secret))
  })
})

describe('addresses', () => {
  it('fills and encodes places, and leaves the other fields', () => {
    expect(fill('/club/{id}/x?flag={flag}', { id: 'a/b', flag: '是', more: 1, none: undefined })).toEqual({ path: '/club/a%2Fb/x?flag=%E6%98%AF', rest: { more: 1, none: undefined } })
  })
  it('adds a query that reads back as it was', () => {
    const fields = { title: '50% & 更多=?', page: 2, none: null }
    expect(parse(withQuery('/a?b=1', fields))).toEqual({ path: '/a', fields: { b: '1', title: '50% & 更多=?', page: '2' } })
  })
})
