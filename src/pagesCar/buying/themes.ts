import { YES_1004 } from '@/services/words/constant'

/** How a model is sold decides what its pages show, from the first step to the payment. */
export type Theme = 'subscription' | 'earnest' | ''

/** The flags count as numbers only: a text is no flag. */
export function themeOf({ isPresell, isAppoint }: { isPresell?: unknown, isAppoint?: unknown }): Theme {
  return isPresell === YES_1004 ? 'subscription' : isAppoint === YES_1004 ? 'earnest' : ''
}

interface Selling {
  /** The button of the configurator's last step */
  last: string
  /** Its price is the money that reserves it, which is paid back on request. */
  refundable?: boolean
  /** It is ordered with a deposit: with options, a search in the stock, the price in detail and the long form. */
  deposit?: boolean
}

export const themes: Record<Theme, Selling> = {
  'subscription': { last: '立即预订', refundable: true },
  'earnest': { last: '配置预览', deposit: true },
  '': { last: '配置预览' },
}

/** What an order charges at once. */
export function charged({ earnestMoney, largeDepositAmount }: { earnestMoney?: number, largeDepositAmount?: number }, theme: Theme): number {
  return (themes[theme].deposit ? largeDepositAmount : earnestMoney) ?? 0
}
