import { config } from '@/services/config'

/** What an owner has to know before a charging pile is put up at his home. */
export const installNotice = `${config.wapPath}/pages/agreement/chargingpile-install`
