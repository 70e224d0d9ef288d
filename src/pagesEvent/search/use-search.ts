import type { FoundKind } from './kinds'
import type { PagedList } from '@/composables/use-paged-list'
import type { useTrack } from '@/composables/use-track'
import type { SearchFilter } from '@/services/api/search'
import type { CityRecord } from '@/services/places/location'
import { computed, reactive, ref, watch } from 'vue'
import { onBlocks, useBlocks } from '@/composables/use-contents'
import { usePagedList } from '@/composables/use-paged-list'
import { isOffline } from '@/services/activities'
import { saveKeywordApi } from '@/services/api/search'
import { Failure, quietly } from '@/services/clients/failure'
import { showsNow } from '@/services/navigation/current'
import { addToHistory } from './history'
import { kinds } from './kinds'

/** What was found of one kind, among the others */
export interface Section {
  /** The kind's code */
  id: string
  kind: FoundKind
  rows: any[]
  total: number
}

/** One word looked for among everything, or in one kind alone. */
export function useSearch(track: ReturnType<typeof useTrack>) {
  const text = ref('')
  /** There has been a search. */
  const begun = ref(false)
  const city = ref('全国')
  const filter = reactive<SearchFilter>({ status: '97071001', displayChannel: 97511001, objectType: '', keyWord: '', certifyType: '', city: null })
  /** The one that is searched alone */
  const kind = computed(() => kinds.find(({ code }) => code === filter.objectType))

  function answered(keyWord: string, type: string, found: boolean) {
    track.trackButtonEvent('search_success_btn_click', { searchWords_var: keyWord, ifSearchResult_var: found ? '有结果' : '无结果', searchResultType_var: type })
  }

  /** The last search for everything */
  let newest: object

  const all: PagedList<Section> = usePagedList<Section>(async () => {
    const { keyWord } = filter
    const mine = newest = {}
    const anew = !all.rows.length
    const answers: (Section | undefined)[] = kinds.map(() => undefined)
    const failures: unknown[] = []

    /** Those before the first that is still missing: what comes later stands below what is being read. */
    function found() {
      const missing = answers.indexOf(undefined)
      return (answers as Section[]).slice(0, missing < 0 ? undefined : missing).filter(({ rows }) => rows.length)
    }

    await Promise.all(kinds.map(async (kind, place) => {
      const size = kind.first ?? 5
      // Where nobody tells how many there are, a full page may not be all.
      const { rows, total = rows.length < size ? rows.length : Infinity } = await kind.ask({ numb: 1, size, param: { ...filter } }).catch((reason) => {
        failures.push(reason)
        return { rows: [], total: 0 }
      })
      answers[place] = { id: kind.code, kind, rows, total }
      if (anew && mine === newest)
        all.rows = found()
    }))
    const rows = found()
    const [failure] = failures
    if (failure && !rows.length)
      throw failure
    if (failure instanceof Failure && mine === newest)
      failure.tell()
    answered(keyWord, ['全部', ...rows.map(({ kind }) => kind.label)].join(), rows.length > 0)
    return { rows, total: rows.length }
  })

  const one = usePagedList<any>(async (numb) => {
    const at = kind.value
    if (!at)
      return []
    const { keyWord } = filter
    const page = await at.ask({ numb, size: 20, param: { ...filter } })
    if (at.row !== 'content')
      answered(keyWord, at.label, numb > 1 || page.rows.length > 0)
    return page
  })

  useBlocks(one, ({ publisher }) => publisher)
  const renew = () => begun.value && !kind.value && all.reload()
  onBlocks(renew, renew)

  const tabs = ref<{ key: string, label: string }[]>([])
  watch(() => [all.state, all.rows] as const, ([state, rows]) => {
    // The former ones stay until something is found, and the one that the user has gone on to stays in any case.
    if ((state === 'loading' && !rows.length) || (kind.value && !rows.some(({ id }) => id === filter.objectType)))
      return
    tabs.value = rows.length ? [{ key: '', label: '全部' }, ...rows.map(({ id: key, kind: { label } }) => ({ key, label }))] : []
  })

  const list = () => kind.value ? one : all
  function run() {
    showsNow({ keyWord: filter.keyWord, objectType: filter.objectType })
    return list().restart()
  }

  function choose(code: string) {
    Object.assign(filter, { objectType: code, certifyType: '' })
    return run()
  }

  function find(keyWord: string) {
    // Whoever asks twice on a bad connection would only wait longer.
    if (begun.value && keyWord === filter.keyWord && list().state === 'loading')
      return
    text.value = filter.keyWord = keyWord
    begun.value = true
    if (keyWord.trim()) {
      addToHistory(keyWord)
      quietly(saveKeywordApi({ keyWord, searchPlatform: '95561002' }))
    }
    run()
  }

  return {
    text,
    begun,
    city,
    filter,
    kind,
    tabs,
    all,
    one,
    choose,
    find,

    clear() {
      filter.keyWord = ''
      if (begun.value)
        choose(filter.objectType)
    },

    certify(code: string) {
      filter.certifyType = code
      one.restart()
    },

    /** It stays for every later search, of whatever kind. */
    move({ cityName = '', cityCode = '' }: CityRecord) {
      city.value = cityName
      filter.city = cityCode
      one.restart()
    },

    /** A row was tapped: `place` is its number, or its column and the number there. */
    tapped({ row: type, name, label }: FoundKind, row: any, place: number | string) {
      track.trackButtonEvent('search_btn_click', { searchWords_var: filter.keyWord, searchResultType_var: label, searchResultName_var: row[name], position_var: String(place) })
      if (type === 'activity' && (kind.value || !isOffline(row)))
        track.trackButtonEvent('line_activity_btn_click', { button_name: '线上活动点击', activityName_var: row.activityName ?? '', activityId_var: row.id, request_source: '搜索' })
    },
  }
}
