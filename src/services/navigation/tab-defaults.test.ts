/*
 * Checks that a tab's first part comes from the remote file, is 0 where that file is silent, and
 * comes from the built-in record when the request fails.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { answerRequests } from '../../test/uni'

describe('the first part of a tab', () => {
  // The module keeps its one answer in a variable, so each case needs a fresh import.
  beforeEach(() => vi.resetModules())

  it.each([
    ['the file', () => ({ index: { defaultTab: 2, road: { defaultStick: 2 } } }), [2, 2, 0, 0]],
    ['what the file lacks', () => ({ community: {} }), [0, 0, 0, 0]],
    ['nothing that answers', () => { throw new Error('request:fail timeout') }, [0, 1, 0, 1]],
  ])('follows %s, asked for once', async (_, answer, expected) => {
    const ask = vi.fn(answer)
    answerRequests(ask)
    const { getDefaultStick, getDefaultTab } = await import('./tab-defaults')
    expect(await Promise.all([getDefaultTab('index'), getDefaultStick('road'), getDefaultTab('community'), getDefaultStick('community')])).toEqual(expected)
    await getDefaultTab('index')
    expect(ask).toHaveBeenCalledTimes(1)
  })
})
