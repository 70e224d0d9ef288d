/*
 * Turns a yearly record into a tree of parts that describes a poster; nothing is drawn here. Two
 * bands, one with the user and one with the rows and the code, enclose the large picture.
 */
import type { Part } from '@/components/canvas-poster/layout'
import type { AnnualReportRecord } from '@/services/api/year'
import { asset } from './assets'

type Words = Part['text']

/** Words around a value. */
function row(lead: Words, value: Words, tail: Words): Part {
  const words = (text: Words): Part => ({ text, size: 28, weight: 700, color: '#000000' })
  // The parts without text are gaps, 8 wide on either side of the value, which stands out by size
  // and colour.
  return { row: true, height: 60, across: 'center', parts: [words(lead), { width: 8 }, { text: value, size: 36, weight: 700, color: '#fcb400' }, { width: 8 }, words(tail)] }
}

/** The year on one poster: whose it is, its picture, and two lines of it. */
export function createPosterJson({ userInfo, annualImg, qrCode, ...rows }: AnnualReportRecord): Part {
  // Has no height of its own: what lies in it decides. `apart` keeps its two parts at opposite
  // ends.
  const band = (left: Part, right: Part): Part => ({ row: true, width: 670, inset: [0, 40], along: 'apart', across: 'center', parts: [left, right] })
  // The heights have to fit into 1100: 40 + 76 + 20 + 816 + 10 + 120 make 1082, with each band as
  // high as its tallest part. A larger picture or a third row of 60 would not fit.
  return {
    width: 670,
    height: 1100,
    background: '#ffffff',
    parts: [
      { height: 40 },
      band(
        { row: true, across: 'center', parts: [
          { width: 72, height: 72, radius: 36, border: [2, '#eeeeee'], picture: userInfo?.icon || '/static/images/face.png', fit: 'cover' },
          { width: 20 },
          { text: userInfo?.nickName || 'Quro车主', width: 300, size: 28, weight: 500, color: '#333333', lines: 2, lineHeight: 36 },
        ] },
        { width: 160, height: 76, picture: asset('year-black.png') },
      ),
      { height: 20 },
      { width: 670, height: 816, radius: 16, picture: annualImg, fit: 'cover' },
      { height: 10 },
      band(
        { parts: [row(rows.rowA1, rows.rowA2, rows.rowA3), row(rows.rowB1, rows.rowB2, rows.rowB3)] },
        { width: 120, height: 120, picture: qrCode },
      ),
    ],
  }
}
