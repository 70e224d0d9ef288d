import type { InjectionKey } from 'vue'

/** What a list gives the container around it. */
export interface ListHooks {
  reload: () => Promise<boolean>
  more: () => unknown
}

/** Hooks a list to the container and returns the way to take it off again. */
export const containerKey: InjectionKey<(list: ListHooks) => () => void> = Symbol('container')
