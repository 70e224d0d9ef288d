import type { InjectionKey, Ref } from 'vue'

/** What a list gives the container around it. */
export interface ListHooks {
  /** Without it pulling down does nothing to the list. */
  reload?: () => Promise<boolean>
  /** The reader has come to the bottom. */
  more?: () => unknown
}

export interface ListContainer {
  /** Hooks a list to the container and returns the way to take it off again. */
  add: (list: ListHooks) => () => void
  /** Loads anew all that a pull loads; tells whether it came. */
  reload: () => Promise<boolean>
}

export const containerKey: InjectionKey<ListContainer> = Symbol('container')

/** px that a footer over the container's bottom takes from its content */
export const footerKey: InjectionKey<Ref<number>> = Symbol('footer')

/** How something inside a container finds its place under the bar. */
export interface Scroller {
  /** px that the content is scrolled */
  offset: () => number
  scrollTo: (offset: number) => Promise<void>
  /** px, also of a bar that floats */
  barHeight: () => Promise<number>
  /** Scrolls what stands at a height of the window up to the bar, or to some px below it; tells the offset that this takes. */
  bring: (top: number, below?: number) => Promise<number>
  /** Tells which elements come to that line and leave it, by their ids; returns the way to stop. */
  follow: (selector: string, below: number, tell: (id: string, there: boolean) => void) => () => void
}

export const scrollerKey: InjectionKey<Scroller> = Symbol('scroller')
