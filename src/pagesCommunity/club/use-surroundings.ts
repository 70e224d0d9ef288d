/*
 * Gathers what a club's page shows besides the club itself, and reports the visit. Articles are
 * loaded once when the page opens; members and votes are asked for again whenever onClub calls
 * load. The first answer about members starts a two-second timer, after which begin fills the
 * tracking levels and sends the begin event. Unloading the page stops that timer and sends the end
 * event.
 */
import type { ClubDetailRecord, ClubMemberRecord } from '@/services/api/clubs'
import type { Page } from '@/services/records'
import { onLoad, onUnload } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { useContentRows } from '@/composables/use-contents'
import { useTrack } from '@/composables/use-track'
import { queryUserOptionCountApi } from '@/services/api/club-votes'
import { clubArticleApi, queryClubInvolvedApi } from '@/services/api/clubs'
import { quietly } from '@/services/clients/failure'
import { onClub } from './use-club'

/** Where the reader comes from */
export type ClubQuery = Record<'id' | 'labelName' | 'source' | 'columnLevel1' | 'columnLevel2' | 'columnLevel3', string>

/** What stands around a club on its page: its first members, its votes in numbers, its articles; and the report of the visit. */
export function useSurroundings(query: Partial<ClubQuery>, club: () => ClubDetailRecord | undefined) {
  const members = ref<Page<ClubMemberRecord>>({ rows: [] })
  const votes = ref<{ optionNum?: number | string, userNum?: number | string }>({})
  // useTrack holds this very object, so begin has to fill it in place; a new object would not
  // reach the tracker.
  const levels: Record<string, unknown> = {}
  const track = useTrack('俱乐部详情', levels)
  let visit: ReturnType<typeof setTimeout> | undefined

  const clubId = () => query.id ?? ''
  const articles = useContentRows(numb => clubArticleApi({ numb, size: 20, param: { clubId: clubId() } }), 20)

  function begin() {
    const { labelName = '', source, columnLevel1, columnLevel2, columnLevel3 } = query
    // columnLevel1 decides for all of these: without it the fixed names stand, even if the query
    // carries a source or columnLevel2.
    Object.assign(levels, {
      column_level_1: columnLevel1 || '社区',
      column_level_2: columnLevel1 ? columnLevel2 : '俱乐部',
      column_level_3: columnLevel1 ? columnLevel3 : labelName,
      column_level_4: '俱乐部详情',
      clubId_var: clubId(),
      clubName_var: club()?.club_name ?? '',
      circleArticleSum_var: articles.total || '',
      circlePeopleSum_var: members.value.total || '',
      request_source: columnLevel1 ? source : '社区-俱乐部-俱乐部列表',
    })
    track.trackViewBeginEvent('club_page_view_begin')
  }

  // The two requests run apart, so a failure of one does not keep the other's result from the
  // page.
  function load() {
    quietly(async () => {
      members.value = await queryClubInvolvedApi({ numb: 1, size: 5, param: { clubId: clubId(), userId: '', userName: '' } })
      visit ??= setTimeout(begin, 2000)
    })
    quietly(async () => {
      const [counts] = await queryUserOptionCountApi({ id: clubId() })
      votes.value = counts ?? {}
    })
  }

  // Not part of load, so a repeated show does not start the article list over.
  onLoad(articles.reload)
  onClub(load)
  onUnload(() => {
    clearTimeout(visit)
    track.trackViewEndEvent()
  })

  return { members, votes, articles, load, track }
}
