/*
 * Describes a medal's card, and the poster around it, as nested parts for the canvas to draw. The
 * poster contains the card and adds a row with the owner's face and the code. Nothing is drawn or
 * loaded here: the functions only turn a medal and a user into sizes, texts and pictures.
 */
import type { Part } from '@/components/canvas-poster/layout'
import type { MedalRecord } from '@/services/api/medals'
import type { UserRecord } from '@/services/session'
import { faceOf } from '@/services/session'
import { levelBadge } from './levels'

/** A medal with the code that leads to its owner */
export type SharedMedal = MedalRecord & { qrcode: string }

/**
 * Empty parts that serve as gaps, by height between parts that stand below each other and by width
 * within a row.
 */
const space = (height: number): Part => ({ height })
const beside = (width: number): Part => ({ width })
const pictureOf = (user: UserRecord) => faceOf(user) || '/static/images/face.png'

/**
 * Parts are placed by their left and top here. The width is that of the card without its insets,
 * 654 - 2 * 48 = 558, and the logo ends exactly there, at 494 + 64. Of an achieveTime such as
 * '2026-05-01 10:00:00' only the date before the space is shown.
 */
function headOf({ achieveTime }: MedalRecord, user: UserRecord): Part {
  return {
    width: 558,
    height: 64,
    parts: [
      { at: [0, 0], width: 64, height: 64, radius: 32, picture: pictureOf(user), fit: 'cover' },
      { at: [80, 0], width: 390, lines: 1, text: user.nickName, size: 24, lineHeight: 34 },
      { at: [80, 36], text: `${achieveTime?.split(' ')[0] ?? ''} 获得`, size: 20, lineHeight: 28, color: '#999999' },
      { at: [494, 0], width: 64, height: 64, picture: '/static/logo.png' },
    ],
  }
}

/** Who has earned what, and for what. */
export function cardOf(medal: MedalRecord, user: UserRecord): Part {
  const { medalName, medalPic, medalLevel, conditionName, earnCount } = medal
  // Without a badge its gap goes as well, so the name is centred alone. The name shrinks to fit
  // about 470 in width: up to 14 characters keep size 32, while 20 get 470 / 20 = 23.5.
  const badge = levelBadge(medalLevel)
  // The three pieces differ only in colour, so that together they read as one sentence with the
  // number picked out.
  const count = (text: string, color: string): Part => ({ text, size: 28, weight: 500, lineHeight: 40, color })
  return {
    width: 654,
    height: 954,
    background: '#f6f7f9',
    inset: [48, 48],
    across: 'center',
    parts: [
      headOf(medal, user),
      space(128),
      { width: 296, height: 296, picture: medalPic, fit: 'contain' },
      space(40),
      // The name stays in one line with its badge.
      { row: true, height: 44, across: 'center', parts: [...badge ? [{ width: 72, height: 40, picture: badge }, beside(16)] : [], { text: medalName, size: Math.min(32, 470 / medalName.length), weight: 600, lineHeight: 44 }] },
      space(16),
      { text: `获取条件:${conditionName || '-'}`, width: 558, lines: 2, across: 'center', size: 28, lineHeight: 40, color: '#999999' },
      space(80),
      { row: true, parts: [count('已有 ', '#666666'), count(String(earnCount ?? 0), '#487f70'), count('人获得此勋章', '#666666')] },
    ],
  }
}

/** The card, and below it the way to its owner: what goes out to others. */
export function posterOf(medal: SharedMedal, user: UserRecord): Part {
  // The insets leave 750 - 2 * 48 = 654, the width of the card and of the row below it. The code's
  // white ground is 156 wide and its insets take 14 on each side, which leaves the 128 of the
  // picture. A change to one of these sizes needs the others to follow.
  return {
    width: 750,
    height: 1332,
    background: '#28504d',
    inset: [120, 48],
    parts: [
      cardOf(medal, user),
      space(56),
      { row: true, width: 654, along: 'apart', across: 'center', parts: [
        { parts: [
          { row: true, across: 'center', parts: [
            { width: 48, height: 48, radius: 24, picture: pictureOf(user), fit: 'cover' },
            beside(16),
            { text: 'Quro · 追求自由与探索', size: 36, weight: 500, lineHeight: 50, color: '#ffffff' },
          ] },
          space(16),
          { text: '扫码注册体验Quro小程序', size: 28, lineHeight: 40, color: '#94a8a6' },
        ] },
        // A round ground would cut the corners by which a code is found.
        { width: 156, height: 156, radius: 16, background: '#ffffff', inset: [14, 14], parts: [{ width: 128, height: 128, picture: medal.qrcode, fit: 'cover' }] },
      ] },
    ],
  }
}
