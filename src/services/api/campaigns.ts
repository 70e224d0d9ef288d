import { privateReq } from '../clients/shop'

export interface Campaign {
  /** A page of the app, or the campaign's own address with places for `{token}` and `{entrySource}` */
  appUrl?: string
  entryImage?: string
  name?: string
}

const configOf = privateReq.get<unknown, { key: string }>('/api/config/get/{key}', { hideErr: true })

/** What the private back end keeps under a key; the record has moved within the answer over the years. */
export async function getQuroDayConfigApi(key: string): Promise<Campaign> {
  const answer = await configOf({ key })
  return answer.data ?? answer.content ?? answer
}

export const trackEntryReportApi = privateReq.post('/track/entry/report', { hideErr: true })
