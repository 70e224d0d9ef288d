import type { ContentKind } from './kinds'
import type { Properties } from '@/services/analytics'
import type { Topic } from '@/services/api/feeds'
import type { Author } from '@/services/api/reading'
import type { Publisher } from '@/services/api/social'
import { onLoad, onUnload } from '@dcloudio/uni-app'
import { reactive } from 'vue'
import { useStay } from '@/composables/timers'
import { useTrack } from '@/composables/use-track'
import { pause } from '@/platform/pause'
import { updateTask } from '@/services/api/common'
import { queryTopicByIdAndType } from '@/services/api/reading'
import { Failure, inBackground, quietly, SessionEnded } from '@/services/clients/failure'
import { goBack, open, useQuery } from '@/services/navigation'
import { scannedPoster } from '@/services/navigation/attribution'
import { ask } from '@/services/notices/messages'
import { parse } from '@/services/words/address'
import { constant, isYes, same } from '@/services/words/constant'
import { kindOf } from './kinds'

/** What every content has, whatever its record calls it. */
export interface ContentHead {
  title: string
  publisher: Publisher
  /** Goes with it when it is shared */
  picture?: string
  /** Chosen by the editors */
  refined?: boolean
  /** Where the record holds them; else they are asked for. */
  topics?: Topic[]
  /** Why the reviewers have rejected it */
  rejected?: string
}

/** What stands above the text comes with it, so that it pushes nothing down; a slow answer holds nothing up. */
export const soon = (asked: Promise<unknown>) => Promise.race([asked, pause(400)])

/** A record's author as the publisher row takes him. */
export function publisherOf({ hasFocus, ...author }: Author, { userName, icon, readCount }: Pick<Publisher, 'userName' | 'icon' | 'readCount'>): Publisher {
  return { ...author, userName, icon, readCount, isFriend: same(hasFocus, constant.addFocus) ? '98901002' : '98901003' }
}

export interface ContentPage {
  kind: ContentKind
  id: string
  /** Where the reader comes from */
  source: string
  /** Not published yet: nothing leads away, and it cannot be shared. */
  preview: boolean
  state: 'loading' | 'ready' | 'failed' | 'gone'
  head: ContentHead
  topics: Topic[]
  load: () => Promise<void>
  /** Reports what the reader made of it. */
  told: (what: string) => void
  track: (event: string, properties: Properties) => void
}

const events: Record<string, string> = { collect: 'collect', comment: 'comment', likeArticle: 'agree', focus: 'attention' }

/**
 * A page on which something is read: loads it, by its id or by a poster's code, and reports who reads it for how long.
 * `levels` are analytics properties of this kind alone.
 */
export function useContentPage(kind: ContentKind, read: (id: string, isPC: number | '') => Promise<ContentHead>, levels: (source: string) => Properties): ContentPage {
  const { objectType, name, event, route, editor, noun, endsOnHide, stays, hasTopics } = kindOf(kind)
  const query = useQuery<{ id: string, from: string, isPreview: string, scene: string }>()
  const properties: Properties = {}
  const track = useTrack(name, properties)

  const page: ContentPage = reactive({
    kind,
    id: '',
    source: '',
    preview: false,
    state: 'loading',
    head: { title: '', publisher: {} },
    topics: [],
    load,
    told: what => track.trackButtonEvent(`${event}_${events[what]}_btn_click`, { button_name: constant.operation[what] }),
    track: track.trackButtonEvent,
  })

  let asked: Promise<unknown> | undefined

  async function load() {
    page.state = 'loading'
    try {
      if (query.scene)
        page.id = parse(await scannedPoster(query.scene, route)).fields.id ?? page.id
      asked = hasTopics ? undefined : quietly(async () => page.topics = await queryTopicByIdAndType({ objectId: page.id, objectType }), undefined)
      const head = await read(page.id, page.preview ? constant.isTrue : '')
      // Some records have none.
      page.head = { ...head, title: head.title ?? '' }
      page.topics = page.head.topics ?? page.topics
      if (asked)
        await soon(asked)
      page.state = 'ready'
    }
    catch (reason) {
      if (reason instanceof SessionEnded)
        return
      // A lost answer may come the next time. What is refused stays so, and its page is left.
      page.state = reason instanceof Failure && reason.answered && !stays ? 'gone' : 'failed'
      if (!(reason instanceof Failure))
        throw reason
      if (reason.answered)
        reason.tell()
      if (page.state !== 'gone')
        return
      await pause(1000)
      return goBack()
    }
    inBackground(begin)
    inBackground(askAuthor)
  }

  async function begin() {
    const { head, source } = page
    await asked
    Object.assign(properties, {
      articleId_var: page.id,
      contentLabel_var: page.topics.map(({ topicName }) => topicName).join('|'),
      articleName_var: head.title,
      publisherName_var: head.publisher.userName,
      request_source_var: source,
      column_level_1: source,
      ...levels(source),
    })
    track.trackViewBeginEvent(`${event}_page_view_begin`)
  }

  async function askAuthor() {
    const { title, rejected } = page.head
    if (page.source !== '消息' || !rejected)
      return
    if (await ask({ text: `您发布的${noun}"${title}"被审核驳回，驳回原因：${rejected}，是否继续编辑?`, confirm: '继续编辑', cancel: '关闭' }))
      open(editor!, { id: page.id })
    else
      goBack()
  }

  onLoad(() => {
    const { id = '', from = '', isPreview, scene } = query
    Object.assign(page, { id, source: scene ? '海报' : from, preview: isYes(isPreview) })
    return load()
  })
  onUnload(track.trackViewEndEvent)
  useStay(10, () => updateTask({ dailyType: 98531006, objectId: page.id, objectType }), endsOnHide)

  return page
}
