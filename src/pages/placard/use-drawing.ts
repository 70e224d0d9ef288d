import type { ComponentPublicInstance } from 'vue'
import type { PlacardShareData } from './shared'
import type { PosterTemplate } from '@/services/api/posters'
import { nextTick, ref } from 'vue'
import { pictureOf } from '@/composables/picture-of'
import { useAction } from '@/composables/use-action'
import { enumMap, savePoster } from '@/services/api/posters'
import { orSay, quietly } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { user } from '@/services/session'
import { uploadPicture } from '@/services/upload'

/** Makes a picture of a poster, with an address at which everybody sees it. `made` runs once it is there. */
export function useDrawing(content: () => PlacardShareData, made: () => void) {
  const url = ref('')

  async function picture(card: () => ComponentPublicInstance) {
    // What only helps to edit has to be gone.
    await nextTick()
    return uploadPicture(await pictureOf(card()))
  }

  const draw = useAction(async (card: () => ComponentPublicInstance, { id: templateId, posterCode, objectId }: PosterTemplate) => {
    url.value = await withLoading(orSay('生成海报失败', picture(card)))
    made()
    const { id: layoutId, type = '' } = content()
    // Nobody waits for the record: the poster is there.
    quietly(savePoster({ userId: user.value.id, imgUrl: url.value, posterCode, layoutId, objectId, type: enumMap[type], templateId }))
  })
  return { url, draw }
}
