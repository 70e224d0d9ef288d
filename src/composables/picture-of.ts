import type { ComponentPublicInstance } from 'vue'

/** ms that a poster waits for each of its pictures, all at once, whoever makes it */
export const PATIENCE = 8000

/**
 * What a part of a page shows, as a PNG in a data address, three times as large. Only browsers and the page tree
 * can do this; pages of the app draw with `canvas-poster`. The part must be neither moved nor scaled.
 * A picture that cannot be loaded leaves a hole.
 */
export async function pictureOf({ $el }: ComponentPublicInstance): Promise<string> {
  if (TARGET !== 'h5' && TARGET !== 'app-web')
    throw new Error('no elements here')
  return (await import('./laid-out')).laidOut($el, PATIENCE)
}
