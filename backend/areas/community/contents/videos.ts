/*
 * The short films of the community and their labels, as plain texts from which `videoRecord` makes
 * contents with ids, times and counters.
 */
import type { Scene } from './books'

export interface Video {
  title: string
  /**
   * A place in `world.users`, from 0.
   */
  by: number
  scene: Scene
  /**
   * The id of one of `videoLabels`, from 1; as a string it becomes the `typeId` by which feeds
   * filter.
   */
  label: number
  topics: number[]
  plays: number
  text: string
  recommended?: boolean
}

/** What videos are about. */
export const videoLabels = ['越野教学', '自驾风光', '改装日记', '露营生活'].map((typeName, i) => ({ id: String(i + 1), typeName }))

/**
 * The place here becomes part of the id, so a new film in between would shift the ids after it.
 */
export const videos: Video[] = [
  { title: '沙梁怎么冲？一镜到底的正确示范', by: 4, scene: 'desert', label: 1, topics: [4], plays: 128_430, recommended: true, text: '看油门，看线路，看坡顶。三个要点，一分钟看完。' },
  { title: '雪夜进山，只听发动机的声音', by: 0, scene: 'snow', label: 2, topics: [3], plays: 45_210, recommended: true, text: '没有解说，没有音乐。戴上耳机。' },
  { title: '后备厢变成一张床，只要四十分钟', by: 11, scene: 'night', label: 3, topics: [5], plays: 9_821, recommended: true, text: '材料清单在评论区。总共花了三百二十块。' },
  { title: '日出前的海边公路', by: 7, scene: 'sea', label: 2, topics: [3], plays: 23_077, text: '早起一小时，换一整条没有人的海岸线。' },
  { title: '涉水之前，先看这三处', by: 8, scene: 'lake', label: 1, topics: [4], plays: 67_300, recommended: true, text: '水深、水底、出水口。不确定就下去走一遍。' },
  { title: '在草原上煮一壶茶', by: 9, scene: 'meadow', label: 4, topics: [2, 5], plays: 812, text: '风大，火小，水开得慢，刚好。' },
  { title: '林间穿行：三台车的默契', by: 3, scene: 'forest', label: 2, topics: [1], plays: 15_604, text: '头车探路，中车报点，尾车收队。' },
]
