/*
 * Describes two content feeds as plain data of the same shape: the names each is reported under,
 * its numbers for banner and diamonds, and three sticks whose filters choose the contents.
 */
import type { ContentFilter } from '@/services/api/feeds'
import { constant } from '@/services/words/constant'

interface Stick { key: number, label: string, filter: Omit<ContentFilter, 'displayChannel'> }

/**
 * Goes into `isFriend` of the 关注 stick in both feeds; the other sticks leave that field empty.
 */
const FOLLOWED = '98901001'
const roadBook = String(constant.roadBook)

/** What the feeds of contents show, by the choice above them. */
export const feeds = {
  road: {
    levels: ['探享', '路书'],
    /** What analytics call the list */
    list: '路书列表',
    /** What a content hears about where its reader comes from */
    at: (stick: string) => `探享-${stick}`,
    channel: undefined,
    banner: 97461003,
    diamonds: 97561001,
    sticks: [
      { key: 0, label: '精选', filter: { displayRange: '97851005', objectType: '', isFriend: '' } },
      { key: 1, label: '此刻', filter: { displayRange: '', objectType: roadBook, isFriend: '' } },
      { key: 2, label: '关注', filter: { displayRange: '', objectType: roadBook, isFriend: FOLLOWED } },
    ] as Stick[],
  },
  community: {
    levels: ['社区', '推荐'],
    list: '文章/路书/冒险视频列表',
    // The stick makes no difference here, whereas in `road` it becomes part of the text: '精选'
    // gives '探享-精选'.
    at: () => '社区',
    channel: 'article',
    banner: 97461001,
    diamonds: 97561002,
    sticks: [
      { key: 0, label: '精选', filter: { displayRange: '97851003', objectType: '', isFriend: '' } },
      { key: 1, label: '此刻', filter: { displayRange: '97851001', objectType: '', isFriend: '' } },
      { key: 2, label: '关注', filter: { displayRange: '', objectType: '', isFriend: FOLLOWED } },
    ] as Stick[],
  },
}
