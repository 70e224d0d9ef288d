/** What is passed on, and what counts for it. Nobody waits for these but for the pictures. */
import type { Code } from '../records'
import { main } from '../clients/main'
import { privateReq } from '../clients/shop'

export const addForwardCountApi = main.post<unknown, { articleId: Code, forwardType?: number, forwardOrShare: number }>('/roadbook/{apiVersion}/forward')
/** A step towards another draw in a lottery. */
export const processAssistantMission = main.post<unknown, { missionType: Code, shareActivityId?: Code }>('/naToC/processAssistantMission')
export const trackShareReportApi = privateReq.post('/track/share/report', { hideErr: true })

export interface CampaignImageRecord {
  id: Code
  /** The picture's address */
  fileName: string
  /** Where it leads */
  url?: string
}

// Endpoints whose addresses are settled here alone.
/** 97061007 to 97061009: ways to spend points; 97061013: the invitation */
export const queryCampaignImg = main.get<CampaignImageRecord, { campaignCode: Code }>('/app/common/queryCampaignImg')
/** The address of the user's code, 97791002: to invite with, 97011020: for a medal. */
export const queryMyQRCode = main.get.text<{ objectType: Code }>('/userAccount/{apiVersion}/queryMyQRCode')
