/** What the rules need of the framework's `uni`. Requests are answered by each test through `answerRequests`. */
import { beforeEach, vi } from 'vitest'
import { arrived } from '@/platform/rest'

const storage = new Map<string, string>()
const read = (key: string) => storage.has(key) ? JSON.parse(storage.get(key)!) : ''

interface RequestOptions {
  url: string
  method?: string
  data?: any
  header?: Record<string, string>
  success: (answer: { statusCode: number, data: unknown, errMsg: string }) => void
  fail: (reason: { errMsg: string }) => void
}

type Answer = (options: RequestOptions) => unknown
let answer: Answer = ({ url }) => {
  throw new Error(`request:fail nobody answers ${url}`)
}

/** Sets who answers requests: with a body, or with a failure by throwing. */
export const answerRequests = (next: Answer) => answer = next

/** A success of the main back end. */
export const ok = (data: unknown) => ({ resultCode: 200, message: '', data })

vi.stubGlobal('uni', {
  getStorageSync: read,
  setStorageSync: (key: string, value: unknown) => void storage.set(key, JSON.stringify(value)),
  setStorage: ({ key, data }: { key: string, data: unknown }) => void storage.set(key, JSON.stringify(data)),
  getStorageInfoSync: () => ({ keys: [...storage.keys()] }),
  removeStorageSync: (key: string) => void storage.delete(key),
  request: async (options: RequestOptions) => {
    try {
      options.success({ statusCode: 200, errMsg: 'request:ok', data: await answer(options) })
    }
    catch (reason) {
      options.fail({ errMsg: (reason as Error).message })
    }
  },
  getNetworkType: vi.fn(({ success }) => success({ networkType: 'wifi' })),
  showToast: vi.fn(),
  showModal: vi.fn(),
  showLoading: vi.fn(),
  hideLoading: vi.fn(),
  makePhoneCall: vi.fn(),
  navigateTo: vi.fn(),
  redirectTo: vi.fn(),
  reLaunch: vi.fn(),
  switchTab: vi.fn(),
  navigateBack: vi.fn(),
  getWindowInfo: () => ({ windowWidth: 375, windowHeight: 812, safeArea: { bottom: 778 }, safeAreaInsets: { top: 44 } }),
  onAppShow: vi.fn(),
  createIntersectionObserver: () => ({ relativeToViewport: () => ({ observe: () => {} }), disconnect: () => {} }),
  $emit: vi.fn(),
  $on: vi.fn(),
  $off: vi.fn(),
})
vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/index', $page: { id: 1, fullPath: '/pages/index/index' } }])

beforeEach(() => {
  storage.clear()
  arrived()
  vi.clearAllMocks()
})

/** The pages that were asked for; those of the page tree by their own routes. */
export function went(): string[] {
  return [...vi.mocked(uni.navigateTo).mock.calls, ...vi.mocked(uni.switchTab).mock.calls].map(([options]) => {
    const { url } = options as { url: string }
    return url.startsWith('/pages/webview/index?') ? decodeURIComponent(url).split('quro_new_h5')[1] ?? decodeURIComponent(url) : url
  })
}
