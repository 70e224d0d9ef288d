/*
 * Taps the button of the update popup and compares the recorded platform calls and the toast with
 * what each system should do. Android downloads and installs only from a configured host, while
 * iOS opens the address it is given; an empty or missing address gives the error text.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { script } from '@/platform/browser'
import { config } from '@/services/config'
import PopupUpdate from './popup-update.vue'
import '@/test/widgets'

/**
 * Built from the configured hosts, so the case holds when they change.
 */
const ours = `https://${config.updateHosts[0]}/quro.apk`
const wrong = '下载地址错误，请联系运维人员'

it.each([
  ['android', ours, ['download', 'install'], undefined],
  ['android', 'https://evil.example/quro.apk', [], wrong],
  ['android', undefined, [], wrong],
  ['ios', 'https://apps.example/quro', ['openAddress'], undefined],
  ['ios', '', [], wrong],
] as const)('a tap on an %s phone, with a new version at %s, does %j', async (os, downloadUrl, done, said) => {
  vi.useFakeTimers()
  Object.assign(script, { os, calls: [] })
  await mount(PopupUpdate, { props: { popup: { downloadUrl } } }).find('.app-button').trigger('click')
  await vi.advanceTimersByTimeAsync(5000)
  expect(script.calls).toEqual(done.map(name => [name, downloadUrl]))
  expect(vi.mocked(uni.showToast).mock.calls[0]?.[0]?.title).toBe(said)
})
