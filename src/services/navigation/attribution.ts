/** Which code or poster has led a visitor here; it is credited once he has logged in. */
import { addQrStatisticsByApplet } from '../api/feeds'
import { saveScanQrCode } from '../api/login'
import { user } from '../session'

let qrCodeId = ''
let posterId = ''

export const setQrCodeId = (id: string) => qrCodeId = id
export const setPosterId = (id: string) => posterId = id

export async function creditQrCode() {
  if (!qrCodeId)
    return
  await addQrStatisticsByApplet({ qrCodeId, userId: user.value.id! })
  qrCodeId = ''
}

export async function creditPoster() {
  if (posterId)
    await saveScanQrCode({ posterId, userId: user.value.id })
}
