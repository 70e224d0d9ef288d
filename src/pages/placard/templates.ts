/** How a template becomes the poster of what is shared. */
import type { PlacardShareData } from './shared'
import type { Poster } from '@/components/poster-card/layouts'
import type { PosterTemplate } from '@/services/api/posters'
import { uploadedOrOwn } from '@/services/upload'
import { isYes, same } from '@/services/words/constant'

/** Characters that a text may have */
export const limits = { title: 24, subTitle: 18 }

async function prepare(template: PosterTemplate, { title = '', imageUrl = '' }: PlacardShareData): Promise<PosterTemplate> {
  const { autoObtainTitle, autoObtainImg, aliyunImg = '', qrCode } = template
  return {
    ...template,
    // Cut between characters: some take the place of two.
    title: isYes(autoObtainTitle) ? [...title].slice(0, limits.title).join('') : template.title,
    aliyunImg: isYes(autoObtainImg) ? imageUrl.split('?')[0] : aliyunImg,
    qrCode: qrCode && await uploadedOrOwn(qrCode),
  }
}

/** Goods have one poster, whose words and picture are their own. */
export async function prepared(templates: PosterTemplate[], content: PlacardShareData): Promise<PosterTemplate[]> {
  return content.type === 'goods' ? [templates[0] ?? {}] : Promise.all(templates.map(template => prepare(template, content)))
}

export function laidOut({ layoutId, aliyunImg, title, subTitle, roadImg, startPosition, endPosition }: PosterTemplate, content: PlacardShareData): { layout: number, poster: Poster } {
  if (content.type === 'goods')
    return { layout: 90011005, poster: { picture: content.src, title: content.title, price: content.price, count: content.count } }
  const words = { picture: aliyunImg, title, subTitle }
  if (same(layoutId, 90011002))
    return { layout: 90011002, poster: words }
  return content.type === 'roadBook'
    ? { layout: 90011004, poster: { ...words, road: roadImg, start: startPosition, end: endPosition } }
    : { layout: 90011001, poster: words }
}
