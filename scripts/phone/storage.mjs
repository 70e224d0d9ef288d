/** What the phone remembers for the app, which may wait for it or not. */
export function phoneStorage(memory, soon) {
  function set(key, value, done) {
    memory.set(key, value)
    soon(done)
  }
  function remove(key, done) {
    memory.delete(key)
    soon(done)
  }
  function clear(done) {
    memory.clear()
    soon(done)
  }
  return {
    getItem: key => memory.get(key) ?? null,
    getItemAsync: (key, done, fail) => memory.has(key) ? soon(done, { data: memory.get(key) }) : soon(fail, { code: -10, message: 'nothing there' }),
    setItem: set,
    setItemAsync: set,
    removeItem: remove,
    removeItemAsync: remove,
    clear,
    clearAsync: clear,
    getLength: () => memory.size,
    key: index => [...memory.keys()][index],
  }
}
