import type { RoadBookRecord } from '@/services/api/reading'
import { tellHandedIn } from '@/composables/handed-in'
import { saveUserActiveFlow } from '@/services/api/common'
import { saveRoadBook } from '@/services/api/reading'
import { needed, quietly } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { toastBack } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'
import { constant } from '@/services/words/constant'

/** A road book as it is sent, from one that was read: topics and companions have other names there. */
export function asSent(record: RoadBookRecord): Partial<RoadBookRecord> {
  const topicList = record.topicList?.map(topic => ({ ...topic, topicId: topic.id, topicName: topic.name }))
  return { ...record, topicList, travelFigure: record.travelFigureId ?? '' }
}

const ways = {
  small: true,
  show: `/pagesMine/publish/index?objectType=${constant.roadBook}`,
  unheard: { title: '没有收到发布结果', text: '路书可能已经提交审核，请先到我的发布中查看。', confirm: '查看发布', cancel: '' },
}

/** Hands a road book to the reviewers. Whoever has done so continues on the first tab. */
export async function publishRoadBook(read: () => Promise<Partial<RoadBookRecord>>, then = () => {}) {
  const published = await withLoading((async () => {
    const book = await read()
    return sendOnce({ publishes: book.id }, () => needed(saveRoadBook({ ...book, publishStatus: constant.roadBookExternal })), { ...ways, sent: () => tellHandedIn(book.id) })
  })(), '发布中...')
  if (!published)
    return
  quietly(saveUserActiveFlow('HYZ047'))
  then()
  await toastBack('发布成功，待审核', 1000, () => open('/pages/index/index'))
}
