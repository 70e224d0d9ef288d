/*
 * Opens things by the code of their type and compares the resulting addresses in full, so the
 * order of the fields counts too. The homepage is tested apart, because its query depends on
 * whether the account is official.
 */
import { expect, it } from 'vitest'
import { went } from '@/test/uni'
import { openHomepage, openObject } from './objects'

// Codes come as numbers or as text and must find the same page. A medal passes on its id alone, so
// its "from" is lost. A code without a page, or no code, opens nothing.
it.each<[string, number | string | undefined, object, string[]]>([
  ['a route', 97011019, { from: 'share' }, ['/pagesIndex/offroad-route/route-detail?id=9&from=share']],
  ['a road book of the reader\'s own', '97011002', { isEdit: 12781001 }, ['/pagesIndex/road/detail?id=9&isEdit=12781001']],
  // There "share" would take away the bar.
  ['an offline activity', 97011008, { from: 'share', source: 'a' }, ['/pagesEvent/activity/detail/detail?id=9&activitytype=offline&source=a']],
  ['an online activity', '97011033', {}, ['/pagesEvent/activity/detail/detail?id=9&activitytype=online']],
  ['a medal', '97011020', { from: '收藏' }, ['/pagesMine/medal/medal-detail?id=9']],
  ['a comment', 97011005, {}, []],
  ['nothing', undefined, {}, []],
])('%s', (_, type, query, urls) => {
  openObject(type, { id: '9', ...query })
  expect(went()).toEqual(urls)
})

it('the homepage of an official account is told its name', () => {
  const account = { id: '9', name: 'A&B', icon: 'x.png' }
  // Without the official mark, name and icon stay out of the address, and so do the fields that
  // are undefined.
  openHomepage(account)
  openHomepage({ ...account, official: true, focusType: 97561002 }, '评论区')
  expect(went()).toEqual(['/pagesMine/homepage/index?userId=9', `/pagesMine/homepage/index?userId=9&publisher=A%26B&cover=x.png&focusType=97561002&from=${encodeURIComponent('评论区')}`])
})
