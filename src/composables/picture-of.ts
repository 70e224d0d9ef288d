import type { ComponentPublicInstance } from 'vue'

/**
 * What a part of a page shows, as a PNG in a data address, three times as large. Only browsers and the page tree
 * can do this; pages of the app draw with `canvas-poster`. The part must be neither moved nor scaled.
 * A picture that cannot be loaded ends it, or leaves a hole where the page prefers that.
 */
export async function pictureOf({ $el }: ComponentPublicInstance, { holes = false } = {}): Promise<string> {
  if (TARGET !== 'h5' && TARGET !== 'app-web')
    throw new Error('no elements here')
  return (await import('./laid-out')).laidOut($el, holes)
}
