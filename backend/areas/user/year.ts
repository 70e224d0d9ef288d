/** The report of a user's year, with its pictures, films and music. */
import type { User } from '../../world'
import type { AnnualReportRecord } from '@/services/api/year'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { yearPictures } from '../../pictures/year'
import { app, main, Refusal } from '../../server'
import { tune } from '../../tune'
import { isNewcomer, picture, world } from '../../world'

/**
 * Answers the request for a user's annual report and serves the drawings, sound and film beside
 * it. The figures are worked out in yearOf from the user's position in world.users, so they stay
 * the same as long as that order does. The report route then adds the user's name, icon and
 * pictures. The report is not stored, and the drawings are made anew on each request.
 */
const drawn = { 'content-type': 'image/svg+xml' }
app.get('/test/1.png', c => c.body(yearPictures['2.png'](), 200, drawn))
app.get('/prod-static/nb/nbbgm.mp3', c => c.body(tune(), 200, { 'content-type': 'audio/wav' }))
app.get('/prod-static/nb/:file{[0-9]+.mp4}', c => c.body(readFileSync(join(__dirname, '../../pictures/drive.mp4')), 200, { 'content-type': 'video/mp4' }))
// Routes are tried in the order they are registered, so this general one has to stay below those
// for the sound and the films. Above them it would answer "not found" for any of their names that
// yearPictures lacks.
app.get('/prod-static/nb/:file', (c) => {
  const draw = yearPictures[c.req.param('file')]
  return draw ? c.body(draw(), 200, drawn) : c.notFound()
})

/** Some have come only at the end of the year, and have done nothing yet. */
const isNew = (user: User) => isNewcomer(user) || world.users.indexOf(user) % 5 === 2

function yearOf(me: User): AnnualReportRecord {
  const place = world.users.indexOf(me)
  if (isNew(me))
    return { userInfo: { registerDays: 0, registerTimeStr: '', loginCount: 0, dailyTasksCount: 0 }, rowA1: '山野还长', rowA2: undefined, rowA3: undefined, rowB1: '2026年，一起出发', rowB2: undefined, rowB3: undefined }
  // Place 5 gives 2 + 1 = 3 road books and 4 - 1 = 3 routes. Both numbers are used twice, in their
  // section and in the rows of text, and have to agree there.
  const books = 2 + place % 4
  const routes = 4 - place % 4
  return {
    userInfo: { registerDays: 997 - place * 31, registerTimeStr: `2023年0${4 + place % 5}月09日`, loginCount: 286 - place * 7, dailyTasksCount: place === 1 ? 0 : 128 },
    roadbook: { publishedCount: books, readCount: 12806, mostPopular: '川西环线三日，一路向雪山' },
    article: { publishedCount: 17, surpassingRate: 88 },
    friend: { inviteFriends: 3 + place },
    club: { joinedCount: 2, offRoadRoute: routes },
    mall: { shoppingCount: 6, shoppingAmount: 2846, surpassingRate: 73 },
    vehicle: { maintenanceCount: me.userType === 97331001 ? 3 : 0 },
    medal: { totalCount: 9, list: [{ medalName: '越野勋章', medalCount: 4 }, { medalName: '路书勋章', medalCount: 3 }, { medalName: '社区勋章', medalCount: 2 }] },
    rowA1: '这一年写下',
    rowA2: String(books),
    rowA3: '篇旅途笔记',
    rowB1: '征服了',
    rowB2: String(routes),
    rowB3: '条越野线路',
  }
}

main.get('/homePage/v1/myReport/{year}', ({ me, params }): AnnualReportRecord => {
  if (params.year !== '2025')
    throw new Refusal(500, '暂无该年度的报告')
  // userInfo is taken out so that the name and icon can join it. A new userInfo laid over the
  // whole year would lose the days and logins.
  const { userInfo, ...year } = yearOf(me)
  return {
    ...year,
    userInfo: { ...userInfo, nickName: me.nickName, icon: me.icon },
    annualBgImg: picture('scene', 'forest', 750, 1624),
    annualImg: picture('poster', isNew(me) ? 'forest-suv-green~山野新朋友~你的2025年度称号' : 'desert-suv-copper~山野领路人~你的2025年度称号', 670, 816),
    shareDescWordsList: [{ desc: '把日子过成旅途，把远方开成日常' }, { desc: '2026，我们路上见' }],
    qrCode: picture('code', `${world.origin}/quro_wap/pages/quroRegister/index?inviteCode=${me.inviteCode}`, 240, 240),
  }
})

main.post('/homePage/v1/reportH5', () => true)
