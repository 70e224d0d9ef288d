/** Which code or poster has led a visitor here; it is credited once he has logged in. */
import { addQrStatisticsByApplet } from '../api/feeds'
import { saveScanQrCode } from '../api/login'
import { quietly } from '../clients/failure'
import { isLogged, user } from '../session'
import { withQuery } from '../words/address'
import { dispatcher } from './dispatcher'

let qrCodeId = ''

export const setQrCodeId = (id: string) => qrCodeId = id

export async function creditQrCode() {
  const found = qrCodeId
  // Whatever becomes of it, it is nothing that the next user has scanned.
  qrCodeId = ''
  if (found)
    await addQrStatisticsByApplet({ qrCodeId: found, userId: user.value.id! })
}

/**
 * Credits a scanned poster to its reader, and tells the page that it shows: a path without its first "/",
 * or an empty text. `scene` is what `route` was opened with: the poster's id after a "=", which may come encoded.
 */
export async function scannedPoster(scene: string, route: string): Promise<string> {
  // After the login the page opens anew, and then the credit goes to the user.
  if (!isLogged())
    dispatcher('', withQuery(route, { scene }))
  return await quietly(saveScanQrCode({ posterId: scene.split(/%3D|=/i)[1] ?? '', userId: user.value.id }), '') ?? ''
}
