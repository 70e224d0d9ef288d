import { reactive } from 'vue'
import { useAction } from '@/composables/use-action'
import { useEvent } from '@/composables/use-event'
import { checkProductCollect, collectionApi } from '@/services/api/shop'
import { showLongToast } from '@/services/notices/messages'
import { needShopUser, shopUser } from '@/services/shop/user'

type Id = string | number

const changed = 'favouritesChanged'

/** Runs when a heart somewhere has added a favourite or removed one. */
export function onFavourites(run: () => unknown) {
  useEvent(changed, run)
}

/** Which products the user has collected, by their ids. `back` names where a guest returns to after his login. */
export function useFavourites(back?: () => string) {
  const collected = reactive<Record<string, boolean>>({})

  async function read(spuIdList: Id[]) {
    const user = shopUser()
    if (!user || !spuIdList.length)
      return
    const { queryResult: { list } } = await checkProductCollect({ userId: user.id, spuIdList })
    list.forEach(({ spuId, collect }) => collected[spuId] = Boolean(collect))
  }

  /** One call adds and removes: only the server knows which it was. */
  async function renew(spuId: Id) {
    await read([spuId])
    uni.$emit(changed)
  }

  let tapped: Id
  const toggle = useAction(async (spuId: Id) => {
    tapped = spuId
    const user = await needShopUser(back?.())
    if (!user)
      return
    await collectionApi({ productSpuId: spuId, userId: user.id })
    await renew(spuId)
    if (collected[spuId])
      showLongToast('收藏成功')
  }, { otherwise: () => renew(tapped) })

  return { collected, read, toggle }
}
