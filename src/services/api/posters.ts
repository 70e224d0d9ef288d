/** Posters: the templates that the editors lay out, and what users make of them. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** Yes is 12781001, no 12781002. */
export interface PosterTemplate {
  id?: Code
  /** Of the poster that is made from it */
  posterCode?: string
  objectId?: Code
  layoutId?: Code
  title?: string
  subTitle?: string
  /** The picture behind the words */
  aliyunImg?: string
  /** Others that may take its place */
  articleImgs?: string[]
  /** A road book's way, drawn */
  roadImg?: string
  startPosition?: string
  endPosition?: string
  shareWord?: string
  /** The code that leads back, as a picture */
  qrCode?: string
  canEditTitle?: Code
  canEditSubTitle?: Code
  /** Title and picture are those of what is shared. */
  autoObtainTitle?: Code
  autoObtainImg?: Code
}

/** Where a template belongs, by the kind of what is shared */
export const enumMap: Record<string, number> = {
  share: 34621001,
  buyCar: 34621002,
  driveCar: 34621003,
  article: 34621004,
  offline: 34621005,
  online: 34621005,
  roadBook: 34621006,
  goods: 34621007,
}

interface PosterTemplateRequest {
  id?: Code
  /** The route of what is shared */
  path?: string
  position?: number
  userId?: Code
}

interface SavePosterRequest {
  userId?: Code
  imgUrl?: string
  posterCode?: string
  layoutId?: Code
  objectId?: Code
  type?: Code
  templateId?: Code
  brand?: string
}

export const getPlcardListApi = main.post.list<PosterTemplate, PosterTemplateRequest>('/poster/posterTemplate/pageValid')
export const savePoster = main.post<unknown, SavePosterRequest>('/poster/savePoster')
// Its address is settled here alone.
export const getTemplateDetailById = main.get<PosterTemplate, { id: Code }>('/poster/posterTemplate/detail/{id}')
