/** What a user invites his friends with. */
import { queryCampaignImg } from './api/sharing'
import { config } from './config'
import { user } from './session'
import { withQuery } from './words/address'

/** The code that he shows and passes on: his own choice, or the one he was given. */
export const shownInviteCode = () => user.value.customizeInviteCode || user.value.inviteCode || ''

/** What an invitation shows until its campaign has a picture */
export const ownPicture = `${config.fileUrl}/miniProgram-static/car2.png`
export const campaignPicture = async () => (await queryCampaignImg({ campaignCode: 97061013 }))?.fileName || ownPicture

/** Where friends register. It knows only the code that he was given; before that one is known there is no address. */
export function registrationLink(): string {
  const { inviteCode } = user.value
  return inviteCode ? withQuery(`${config.wapPath}/pages/quroRegister/index`, { inviteCode }) : ''
}
