import type { Publisher } from '@/services/api/social'
import { computed } from 'vue'
import { roadbookFocus } from '@/services/api/social'
import { ask, showToast } from '@/services/notices/messages'
import { isLogged, user } from '@/services/session'
import { dispatcher } from '@/services/session/dispatcher'
import { constant, same } from '@/services/words/constant'
import { useAction } from './use-action'

const FOLLOWED = '98901002'
const NOT_FOLLOWED = '98901003'

export function targetOf({ signatureId, publisher = '' }: Publisher) {
  return signatureId ? { focusType: constant.focusTypeOfficial, id: signatureId } : { focusType: constant.focusTypeUser, id: publisher }
}

/** The follow button of a publisher. */
export function useFollow(publisher: () => Publisher, onFollowed: () => void = () => {}) {
  const followed = computed(() => ['98901001', FOLLOWED].includes(String(publisher().isFriend)))

  const toggle = useAction(async () => {
    if (!isLogged())
      return dispatcher('focus')
    const record = publisher()
    const follow = !followed.value
    if (!follow && !await ask({ text: '确定取消关注' }))
      return
    const { focusType, id } = targetOf(record)
    const answer = await roadbookFocus({ focusFlag: follow ? constant.addFocus : constant.cancelFocus, focusType, focusUserId: id })
    record.isFriend = follow ? FOLLOWED : NOT_FOLLOWED
    showToast(answer?.message || (follow ? '关注成功' : '取消关注成功'))
    if (follow)
      onFollowed()
  })

  return {
    followed,
    label: computed(() => constant.focusStatus[Number(publisher().isFriend)] ?? '关注'),
    /** Nobody follows himself. */
    own: computed(() => same(publisher().publisher, user.value.id)),
    toggle,
  }
}
