const digits = (value: number) => value < 10 ? `0${value}` : value

/** A second later: what is left of a countdown, in its units. */
export function getCountDown(seconds: number) {
  const left = seconds - 1
  return left <= 0 ? { h: 0, m: 0, s: 0 } : { h: digits(Math.floor(left / 3600)), m: digits(Math.floor(left / 60) % 60), s: digits(left % 60) }
}
