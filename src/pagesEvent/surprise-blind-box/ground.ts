import type { StyleValue } from 'vue'

/** A lottery's own picture behind a dialog */
export const ground = (picture?: string): StyleValue => picture ? { background: `#ffffff url("${picture.replace(/["\\\s]/g, encodeURIComponent)}") top center / 100% 100% no-repeat` } : undefined
