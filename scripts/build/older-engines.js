// What the scripts use and engines of older phones lack. Built into the phone app and into each page's head, ahead of everything else.
(function () {
  const add = (owner, name, value) => name in owner || Object.defineProperty(owner, name, { value, configurable: true, writable: true })

  if (typeof globalThis === 'undefined')
    window.globalThis = window

  add(Object, 'fromEntries', entries => [...entries].reduce((record, [name, value]) => Object.defineProperty(record, name, { value, configurable: true, enumerable: true, writable: true }), {}))
  add(Object, 'hasOwn', (record, name) => Object.prototype.hasOwnProperty.call(record, name))

  add(Array.prototype, 'flat', function (depth = 1) {
    return this.reduce((all, item) => all.concat(Array.isArray(item) && depth > 1 ? item.flat(depth - 1) : item), [])
  })
  add(Array.prototype, 'flatMap', function (turn, self) {
    return this.map(turn, self).flat()
  })

  add(String.prototype, 'matchAll', function* (pattern) {
    const search = new RegExp(pattern.source, pattern.flags)
    for (let match = search.exec(this); match; match = search.exec(this)) {
      yield match
      // Nothing was found there: the next search begins behind it.
      if (!match[0])
        search.lastIndex++
    }
  })

  add(String.prototype, 'replaceAll', function (text, by) {
    return this.replace(typeof text === 'string' ? new RegExp(text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'), 'g') : text, by)
  })

  const settled = promise => Promise.resolve(promise).then(value => ({ status: 'fulfilled', value }), reason => ({ status: 'rejected', reason }))
  add(Promise, 'allSettled', promises => Promise.all([...promises].map(settled)))

  // There a request cannot be ended: it goes on, and nobody waits for it any more.
  if (typeof window !== 'undefined' && !window.AbortController) {
    const { fetch } = window
    window.AbortController = class {
      constructor() {
        this.signal = { ended: new Promise((_, fail) => this.abort = () => fail(new Error('aborted'))) }
      }
    }
    window.fetch = (address, { signal, ...options } = {}) => Promise.race([fetch(address, options), ...signal ? [signal.ended] : []])
  }
})()
