import { Variable } from './async-context'

const silence = new Variable<true>()

/** Whatever fails in here nobody is told of, also later: it repeats by itself, or nobody misses it. */
export const silently = <T>(run: () => T): T => silence.run(true, run)
export const isSilent = () => silence.get() === true
