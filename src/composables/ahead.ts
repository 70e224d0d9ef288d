/**
 * Tells at once what a request is to bring about, wherever it shows: the page, and with it the web view, may have closed
 * before the answer comes. It is told again once it is so, for lists that have to ask, and taken back after a failure.
 */
export async function ahead<T>(tell: (done: boolean) => void, request: () => Promise<T>): Promise<T> {
  tell(true)
  try {
    const answer = await request()
    tell(true)
    return answer
  }
  catch (reason) {
    tell(false)
    throw reason
  }
}
