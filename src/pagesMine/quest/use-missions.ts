/*
 * Loads the user's tasks, sorts them into four lists of rows and keeps a clock for them. The lists
 * are computed from the loaded page, so a reload renews them. A timer ticks each second: it renews
 * the time left today and reloads the page when the follower says that the end of a task calls for
 * it.
 */
import type { LimitedMissionRecord, MissionRecord } from '@/services/api/missions'
import { computed, onUnmounted, ref } from 'vue'
import { useLoad } from '@/composables/use-load'
import { getUserMissionListApi } from '@/services/api/missions'
import { same } from '@/services/words/constant'
import { calculateTimeDifference, DAY, startOfDay } from '@/services/words/dates'
import { lastMinute } from './last-minute'
import { limitedTask, missionTask } from './tasks'

const [NOVICE, DAILY, LIMITED, ADVANCED] = [98521001, 98521002, 98521003, 98521004]

/** The user's tasks by their kinds, and how long today's remain. */
export function useMissions() {
  const page = useLoad(getUserMissionListApi, [])

  // A kind that is missing gives an empty list. The type is only asserted, so the caller has to
  // name the one that fits the kind.
  const of = <T extends MissionRecord | LimitedMissionRecord>(type: number) => (page.data.find(({ missionType }) => same(missionType, type))?.userMissionList ?? []) as T[]
  const lists = computed(() => ({
    novice: of<MissionRecord>(NOVICE).map(missionTask),
    daily: of<MissionRecord>(DAILY).map(missionTask),
    limited: of<LimitedMissionRecord>(LIMITED).map(limitedTask),
    advanced: of<MissionRecord>(ADVANCED).map(missionTask),
  }))

  const rest = ref('')
  const ends = lastMinute()
  const timer = setInterval(() => {
    // Counts to the last millisecond of today, and stays empty without daily tasks.
    rest.value = lists.value.daily.length ? calculateTimeDifference(startOfDay(Date.now()) + DAY - 1) : ''
    // Only the first novice task is followed.
    if (ends(of<MissionRecord>(NOVICE)[0]?.endTime))
      page.load()
  }, 1000)
  // Without this the timer would go on asking after the page is gone.
  onUnmounted(() => clearInterval(timer))

  return { page, lists, rest }
}
