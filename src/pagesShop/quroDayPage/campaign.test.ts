/*
 * Checks how a campaign's address is filled in, and which sites receive the token.
 */
import { expect, it } from 'vitest'
import { config } from '@/services/config'
import { campaignAddress } from './campaign'

// One host is listed with https and one with http and a port, so the cases can tell site and
// protocol apart.
Object.assign(config, { campaignHosts: ['https://day.quro.cn', 'http://old.quro.cn:8080'] })

// The site must match as a whole: a longer host name, a listed name before an @ or another port
// leaves the token empty.
it.each([
  ['https://day.quro.cn/a?t={token}&token={token}', 'https://day.quro.cn/a?t=T&token=T&source=app&channel=2001'],
  ['https://day.quro.cn/a', 'https://day.quro.cn/a?token=T&source=app&channel=2001'],
  ['https://day.quro.cn/a?channel=7&token=own&from={entrySource}', 'https://day.quro.cn/a?channel=7&token=own&from=app&source=app'],
  ['http://old.quro.cn:8080/a?token={token}', 'http://old.quro.cn:8080/a?token=&source=app&channel=2001'],
  ['https://day.quro.cn.evil.cn/a', 'https://day.quro.cn.evil.cn/a?token=&source=app&channel=2001'],
  ['https://day.quro.cn@evil.cn/a', 'https://day.quro.cn@evil.cn/a?token=&source=app&channel=2001'],
  ['https://evil.cn/?x=https://day.quro.cn/&token={token}', 'https://evil.cn/?x=https%3A%2F%2Fday.quro.cn%2F&token=&source=app&channel=2001'],
  ['https://day.quro.cn:444/a', 'https://day.quro.cn:444/a?token=&source=app&channel=2001'],
])('the campaign %s opens as %s', (appUrl, address) => {
  expect(campaignAddress(appUrl, 'T')).toBe(address)
})
