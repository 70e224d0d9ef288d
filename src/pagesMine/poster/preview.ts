/** What a template looks like, and what stands in its place while there is none. */
import type { Poster } from '@/components/poster-card/layouts'
import type { PosterTemplate } from '@/services/api/posters'
import { config } from '@/services/config'

/**
 * Expects the bare name; folder and extension are added here.
 */
export const fixed = (name: string) => `${config.fileUrl}/miniProgram-static/${name}.jpg`

/**
 * Pictures by range of use for layout 90011002; the next table serves 90011001. A range that is
 * not listed has no picture.
 */
const wide: Record<string, string> = { 34621002: 'car2', 34621003: 'shijia2', 34621004: 'article', 34621005: 'title_bac_3' }
const tall: Record<string, string> = { 34621002: 'car', 34621003: 'shijia1', 34621004: 'title_bac_2', 34621005: 'active2' }

/** The picture of each layout, for a range of use */
const byDefault: Record<string, (useRange: string) => string | undefined> = {
  90011001: range => tall[range],
  90011002: range => wide[range],
  90011003: () => 'car3',
  90011004: () => 'title_bac_1',
  90011005: () => 'pic_bac',
}

const ends = { start: '出发地', end: '目的地' }
const goods = { title: '商品名称', price: '--', count: '--' }

/**
 * Layout 90011001 with range 34621003 and no template finds "shijia1" and shows that fixed
 * picture.
 */
export function previewOf(layoutId: string, useRange: string, template?: PosterTemplate): Poster {
  const name = byDefault[layoutId]?.(useRange)
  // Keeps an unknown layout or range undefined instead of building an address that ends in
  // "undefined.jpg".
  const picture = name && fixed(name)
  // Returns before the template is looked at, so goods keep their placeholders whatever is given.
  if (layoutId === '90011005')
    return { picture, ...goods }
  const { aliyunImg, title, subTitle, roadImg: road } = template ?? {}
  // Even an empty template counts as given: the picture then stays undefined and does not fall
  // back to the fixed one.
  const shown = template ? { picture: aliyunImg, title } : { picture }
  return layoutId === '90011004' ? { ...shown, road, ...ends } : { ...shown, subTitle }
}
