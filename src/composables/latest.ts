/** The newest call's answer; those that it has overtaken are never heard of again. */
export function latest<A extends unknown[], T>(ask: (...values: A) => Promise<T>) {
  let newest = 0
  return (...values: A) => {
    const mine = ++newest
    return new Promise<T>((done, fail) => {
      ask(...values).then(answer => mine === newest && done(answer), reason => mine === newest && fail(reason))
    })
  }
}
