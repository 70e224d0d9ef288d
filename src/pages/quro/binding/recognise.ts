import { SessionEnded } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { pickPictures, uploadFileApi2 } from '@/services/upload'

/** Has a photo of the user's read. Nothing comes back when he gave up or when it could not be read, which he is told. */
export async function recognise<T>(read: (photo: { url: string }) => Promise<T | null>, failure: string): Promise<{ answer: T, photo: string } | undefined> {
  const [photo] = await pickPictures()
  if (!photo)
    return
  try {
    const answer = await withLoading(uploadFileApi2(photo).then(url => read({ url })))
    if (answer)
      return { answer, photo }
  }
  catch (reason) {
    if (reason instanceof SessionEnded)
      return
  }
  showToast(failure)
}
