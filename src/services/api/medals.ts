/** Medals: what there is to earn, who has earned and wears what, and who admires whom for it. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** A medal as one user sees it. Lists tell what comes first here, up to `achieveTime`. */
export interface MedalRecord {
  id: string
  medalName: string
  medalPic: string
  /** Shown to whoever does not own it */
  medalPicInvalid?: string
  /** 97671001 to 97671004, or none */
  medalLevel?: Code
  isEarned?: Code
  /** How many users have earned it */
  earnCount?: Code
  /** Marked as a new adventure */
  hasActivity?: Code
  /** Worn; a user wears one at most. */
  isUse?: Code
  achieveTime?: string

  isCollect?: Code
  medalDescription?: string
  conditionNo?: string
  conditionName?: string
  /** The off-road route that earns it */
  routeId?: string
  routeName?: string
  routeDescribe?: string
  routePic?: string
  routeStatus?: Code
  difficultLevelMin?: Code
  difficultLevelMax?: Code
  /** Where else it is earned */
  link?: string
  publishStatus?: Code

  /** There is one to be held in the hand too. */
  isRealMedal?: Code
  realMedalPic?: string
  isApplyRealMedal?: Code
  redemptionStatus?: Code
  redemptionTime?: string
  redemptionDealerName?: string
  /** Who hands it out, as the dealers' search takes it */
  dealerCodeList?: string
}

export interface SmallCategory { id: Code, smallName: string, medalList: MedalRecord[] }
export interface BigCategory { id: Code, bigName: string, smallCategorys: SmallCategory[] }

export interface MyMedalPageRecord {
  MyMedalList: MedalRecord[]
  MedalByCategoryList: { bigCategory: BigCategory }[]
  MyMedalRank?: Code
  MyCollectMedalCount?: Code
  AdmiredCount?: Code
  LastMonthAdmiredCount?: Code
  userInfo?: { icon?: string, nickName?: string }
}

export interface MedalRankRow {
  user_id: Code
  rnk: Code
  avatar?: string
  nick_name?: string
  total_medal?: Code
  total_check?: Code
  admire_count?: Code
  /** 12781001: by the reader */
  is_admired?: Code
}

export interface MedalAdmirerRow { icon?: string, nickName?: string, admireTime?: string }

export interface RankingQuery { startTime?: string, endTime?: string, city?: string }

export interface RealMedalApplication {
  medalId: string
  applyName: string
  applyMobile: string
  dealerCode: string
  dealerName: string
}

const root = '/userMedal2C/{apiVersion}'

export const queryMyMedalPage = main.get<MyMedalPageRecord, { userId?: Code }>(`${root}/queryMyMedalPage`, { MyMedalList: [], MedalByCategoryList: [{ bigCategory: { smallCategorys: [{ medalList: [] }] } }] })
export const queryMedalDetail = main.get<MedalRecord, { medalId: string, userId?: Code }>(`${root}/queryMedalDetail`, { medalName: '' })

const putOn = main.get<unknown, { medalId: string }>(`${root}/useMedal`)
const takeOff = main.get<unknown, { medalId: string }>(`${root}/unUseMedal`)
export const toggleMedal = (medalId: string, wear = true) => (wear ? putOn : takeOff)({ medalId })

/** The reader's own row stands alone in `MyRank`, where he has one. */
type Ranking<K extends string> = Record<K | 'MyRank', MedalRankRow[]>
export const queryMedalRankByFriend = main.get<Ranking<'MedalRankByFriend'>, RankingQuery>(`${root}/queryMedalRankByFriend`, { MedalRankByFriend: [], MyRank: [] })
export const queryMedalRankByCountry = main.get<Ranking<'MedalRankByCountry'>, RankingQuery>(`${root}/queryMedalRankByCountry`, { MedalRankByCountry: [], MyRank: [] })
export const queryMedalRankByCity = main.get<Ranking<'MedalRankByCity'>, RankingQuery>(`${root}/queryMedalRankByCity`, { MedalRankByCity: [], MyRank: [] })

const userAdmire = main.get<unknown, { admiredUserId: Code }>(`${root}/userAdmire`)
/** Admires a user, or takes it back. */
export const toggleAdmire = (userId: Code) => userAdmire({ admiredUserId: userId })
export const queryAdmireUserByUserId = main.get.list<MedalAdmirerRow, { userId?: Code }>(`${root}/queryAdmireUserByUserId`)

export const applyRealMedal = main.get<unknown, RealMedalApplication>(`${root}/applyRealMedal`)
