import type { RoadBookRecord } from '@/services/api/reading'
import { saveUserActiveFlow } from '@/services/api/common'
import { saveRoadBook } from '@/services/api/reading'
import { needed, quietly } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { toastBack } from '@/services/notices/messages'
import { constant } from '@/services/words/constant'

/** A road book as it is sent, from one that was read: topics and companions have other names there. */
export function asSent(record: RoadBookRecord): Partial<RoadBookRecord> {
  const topicList = record.topicList?.map(topic => ({ ...topic, topicId: topic.id, topicName: topic.name }))
  return { ...record, topicList, travelFigure: record.travelFigureId ?? '' }
}

/** Hands a road book to the reviewers. Whoever has done so continues on the first tab. */
export async function publishRoadBook(read: () => Promise<Partial<RoadBookRecord>>, then = () => {}) {
  await withLoading((async () => needed(saveRoadBook({ ...await read(), publishStatus: constant.roadBookExternal })))(), '发布中...')
  quietly(saveUserActiveFlow('HYZ047'))
  then()
  await toastBack('发布成功，待审核', 1000, () => open('/pages/index/index'))
}
