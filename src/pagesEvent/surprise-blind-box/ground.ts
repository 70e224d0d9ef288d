import type { StyleValue } from 'vue'

const behind = (picture: string, size: string) => ({ background: `#ffffff url("${picture.replace(/["\\\s]/g, encodeURIComponent)}") top center / ${size} no-repeat` })

/** A lottery's own picture behind a dialog … */
export const ground = (picture?: string): StyleValue => picture ? behind(picture, '100% 100%') : undefined

/** … and behind the page. Small phones see its upper part, where the title is. */
export const view = (picture?: string): StyleValue => picture ? behind(picture, 'cover') : undefined
