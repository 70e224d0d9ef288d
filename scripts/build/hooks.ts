/**
 * The framework keeps on a function for which component it runs, and that is the first one that has handed it to a hook.
 * Here each component hands over a function of its own, whatever its page has written.
 */
import type { Plugin } from 'vite'

export const hooks: Plugin = {
  name: 'hooks',
  transform(code, id) {
    if (!id.includes('/@dcloudio/uni-app/dist/'))
      return
    const own = code.replace('injectHook(lifecycle, hook, target)', 'injectHook(lifecycle, (...args) => hook(...args), target)')
    if (own === code)
      this.error('The framework hands on its hooks in another way now.')
    return { code: own, map: null }
  },
}
