/*
 * Gives `onRecord` pages under /pagesIndex, to be kept as snapshots that complete.test.ts then
 * searches for their paths. An entry is either an address with its query in it, or a pair of a
 * path and an object whose `data` holds nested fields.
 */
import { onRecord } from './record'

// The long ids must stay strings: 1750000000000000202 is above 2^53, and as a number it would be
// rounded to a different id.
onRecord([
  '/pagesIndex/adventure/detail?id=1750000000000000401',
  ['/pagesIndex/choose-image/index', { data: { src: 'API/picture/land/lake-750x500.svg', id: '1750000000000000202', type: 'roadBook', layoutId: '90011002' } }],
  '/pagesIndex/choiceness-detail/index?id=1',
  '/pagesIndex/choiceness-list/index',
  ['/pagesIndex/image-list/index', { data: { src: 'API/picture/land/lake-750x500.svg', id: '1750000000000000202', type: 'roadBook', layoutId: '90011002' } }],
  '/pagesIndex/local-book/index',
  '/pagesIndex/offroad-route/check-in-error',
  '/pagesIndex/offroad-route/comment?id=1750000000000000601&routeName=佘山林道环线&star=3&from=探享',
  '/pagesIndex/offroad-route/conquered-trails?userId=90071992547409930',
  '/pagesIndex/offroad-route/route-detail?id=1750000000000000601&from=探享',
  '/pagesIndex/offroad-route/rule-tips',
  ['/pagesIndex/plcard-h5/plcard-h5', { data: { id: '870005', type: 'buyCar', title: '川行 C7 远行版 2024款', src: 'API/picture/car/wagon-white-plain-750x480.svg', seriesName: '川行 C7', seriesId: 102 } }],
  '/pagesIndex/recommend/detail?id=1750000000000000102&from=搜索',
  '/pagesIndex/report/index?userId=90071992547409941',
  '/pagesIndex/road/complete?id=1750000000000000273',
  '/pagesIndex/road/detail?id=1750000000000000202&from=本地路书',
  '/pagesIndex/road/new?id=1750000000000000273&isEdit=12781001&from=草稿箱',
  '/pagesIndex/share-placard/index',
  '/pagesIndex/topic-detail/index?id=2',
  '/pagesIndex/topic-list/index',
])
