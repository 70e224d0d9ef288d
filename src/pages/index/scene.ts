import { addQrStatisticsByApplet } from '@/services/api/feeds'
import { quietly } from '@/services/clients/failure'
import { setQrCodeId } from '@/services/navigation/attribution'
import { isLogged, user } from '@/services/session'
import { decode, parse } from '@/services/words/address'

/** Counts a scanned code that has led here: for the user, or for nobody yet and again with the login. */
export function reportScene(scene: string | undefined) {
  const { qrCodeId } = parse(`?${decode(scene ?? '')}`).fields
  if (!qrCodeId)
    return
  if (!isLogged())
    setQrCodeId(qrCodeId)
  quietly(addQrStatisticsByApplet({ qrCodeId, userId: isLogged() ? user.value.id! : 0 }))
}
