/** What there is to see of a campsite, sorted by what it shows. */
import type { CampFile } from '@/services/api/campsites'
import { groupBy } from 'es-toolkit'

export interface CampMediaItem {
  name: string
  type: 'img' | 'video'
  code: string
  /** The picture's address, or that of a film's poster */
  images: string
  video?: string
}

/** All of one kind */
export interface CampMediaGroup {
  code: string
  name: string
  images: CampMediaItem[]
}

const kinds: Record<string, Pick<CampMediaItem, 'name' | 'type' | 'code'>> = {
  97521001: { name: '封面', type: 'img', code: 'f' },
  97521002: { name: '封面', type: 'video', code: 'f' },
  97521003: { name: '环境', type: 'img', code: 'h' },
  97521004: { name: '设施', type: 'img', code: 's' },
  97521005: { name: '其他', type: 'img', code: 'o' },
}

/** The kinds stand in the order in which they first come up. */
export function mediaOf(files: CampFile[] = []): CampMediaGroup[] {
  const items = files.flatMap(({ categoryType, fullPath, videoFullPath }): CampMediaItem[] => {
    const kind = kinds[categoryType ?? '']
    return kind && (fullPath || videoFullPath) ? [{ ...kind, images: fullPath ?? '', ...kind.type === 'video' ? { video: videoFullPath ?? '' } : {} }] : []
  })
  return Object.entries(groupBy(items, ({ code }) => code)).map(([code, images]) => ({ code, name: images[0].name, images }))
}

/** How many of a group the wall shows: one alone, with a row of three below it, or with two rows. A tap on a film plays it, and leads to no others. */
const shownOf = ({ length, 0: first }: CampMediaItem[]) => length > 6 ? 7 : length > 3 || first.video ? 4 : 1

/** A group on the wall, and how many of its pictures only the preview shows */
export function wallOf({ images }: CampMediaGroup) {
  const shown = shownOf(images)
  return { banner: images[0], tiles: images.slice(1, shown), hidden: images.slice(shown).filter(({ images }) => images).length }
}
