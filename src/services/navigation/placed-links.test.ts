import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useTabClicks } from '@/composables/use-tab-clicks'
import { script } from '@/platform/browser'
import { answerRequests, ok, went } from '../../test/uni'
import { numberFormat } from '../words/numbers'
import { jumpDetail, withField } from './placed-links'

it.each([
  ['/a', '/a?x=1'],
  ['/a?b=2', '/a?b=2&x=1'],
  ['/a?x=0&b=%26&xx=3', '/a?b=%26&xx=3&x=1'],
])('a field joins %s', (link, expected) => expect(withField(link, 'x', '1')).toBe(expected))

const web = (url: string) => `/pages/webview/webview?url=${encodeURIComponent(url)}`

it.each([
  [97471001, '/pages/mall/index', '/pages/mall/index'],
  ['97471001', '/pagesIndex/road/detail?id=1', '/pagesIndex/road/detail?id=1&channel=banner'],
  [97471001, 'https://h/x', web('https://h/x?channel=banner')],
  [97471006, 'https://h/x', web('https://h/x')],
  [97471015, 'https://h/x', undefined],
  [97471002, '/pagesIndex/topic-list/index?from=http://x', '/pagesIndex/topic-list/index?from=http://x'],
  [97471001, '', undefined],
] as const)('a link of type %s to %s', (type, link, url) => {
  jumpDetail(link, type, { channel: 'banner', source: 'Banner' })
  expect(went()).toEqual(url ? [url] : [])
})

it.each([97471012, '97471014'])('a page of type %s opens in the app itself', (type) => {
  jumpDetail('/pagesIndex/road/detail?id=1', type, { channel: 'banner', source: 'Banner' })
  expect(uni.navigateTo).toHaveBeenCalledWith(expect.objectContaining({ url: '/pagesIndex/road/detail?id=1' }))
})

it('a tap is reported by its way through the columns', async () => {
  const onEventObject = vi.fn()
  script.plugins['YY-Umeng'] = { onEventObject }
  answerRequests(({ url }) => ok(url.includes('quickLogin') ? { token: 't', user: { expireTime: Date.now() + 86400_000 } } : []))
  useTabClicks('探享', ['探享']).click('+', '发路书')
  await vi.waitFor(() => expect(onEventObject).toHaveBeenCalledWith('tab3_btn_click', expect.objectContaining({
    page_name: '探享',
    column_level_1: '探享',
    column_level_2: '+',
    column_level_3: '发路书',
    tab3Name_var: '发路书',
    button_name: '发路书',
  })))
  delete script.plugins['YY-Umeng']
})

it.each([[0, '0'], [undefined, '0'], ['9999', '9999'], [10_000, '1万'], [19_999, '1.9万'], [1_284_300, '128万']])('%s is written %s', (count, text) => {
  expect(numberFormat(count)).toBe(text)
})

describe('the first part of a tab', () => {
  beforeEach(() => vi.resetModules())

  it.each([
    ['the file', () => ({ index: { defaultTab: 2, road: { defaultStick: 2 } } }), [2, 2, 0, 0]],
    ['what the file lacks', () => ({ community: {} }), [0, 0, 0, 0]],
    ['nothing that answers', () => { throw new Error('request:fail timeout') }, [0, 1, 0, 1]],
  ])('follows %s, asked for once', async (_, answer, expected) => {
    const ask = vi.fn(answer)
    answerRequests(ask)
    const { getDefaultStick, getDefaultTab } = await import('./tab-defaults')
    expect(await Promise.all([getDefaultTab('index'), getDefaultStick('road'), getDefaultTab('community'), getDefaultStick('community')])).toEqual(expected)
    await getDefaultTab('index')
    expect(ask).toHaveBeenCalledTimes(1)
  })
})
