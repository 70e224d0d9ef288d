import type { Code } from '@/services/records'

/** The store that sells the vehicle, and what hangs on it: where it is handed over, and who looks after the buyer. */
export interface StoreChoice {
  dealerCode: string
  dealerName: string
  /** The store's city, by four digits or six */
  dealerCity: Code
  /** 12781001: the brand runs it itself. */
  directStore: Code
  warehouseCode: string
  warehouseName: string
  soldBy: string
  soldByName: string
}

export const noStore: StoreChoice = { dealerCode: '', dealerName: '', dealerCity: '', directStore: '', warehouseCode: '', warehouseName: '', soldBy: '', soldByName: '' }

export type Store = Pick<StoreChoice, 'dealerCode' | 'dealerName' | 'dealerCity' | 'directStore'>

/** Another store has delivery centres and consultants of its own. A consultant who belongs to the buyer stays with him. */
export function takeStore(choice: StoreChoice, store: Store, locked?: boolean): Partial<StoreChoice> {
  if (store.dealerCode === choice.dealerCode)
    return store
  const { soldBy, soldByName } = locked ? choice : noStore
  return { ...noStore, ...store, soldBy, soldByName }
}

const sixDigits = (code: Code) => String(code).padEnd(6, '0')

/** Some codes of cities have four digits, and some six. Where one is not known, nothing speaks against it. */
export const sameCity = (one: Code, other: Code) => !one || !other || sixDigits(one) === sixDigits(other)
