import { onShow } from '@dcloudio/uni-app'
import { useLoad } from '@/composables/use-load'
import { onUserChange } from '@/composables/user-change'
import { getIndexConfigList, getSysConfigList } from '@/services/api/mall'
import { quietly } from '@/services/clients/failure'
import { user } from '@/services/session'

/** Some people see what is not published yet. */
async function isPreviewUser(): Promise<boolean> {
  const { mobile } = user.value
  const config = mobile && await quietly(getSysConfigList(), undefined)
  return Boolean(config && config.queryResult.list[0]?.previewPhones?.split(',').includes(mobile!))
}

/** What the shop's people have put into the window. It is read once; while there is nothing, every show asks again. */
export function useMall() {
  const page = useLoad(async () => {
    const indexStatus = await isPreviewUser() ? undefined : '1'
    return (await getIndexConfigList({ pageNum: 1, pageSize: 100, indexStatus })).queryResult.list
  }, [])
  onShow(() => page.data.length || page.begin())
  // The next user may not see what is not published.
  onUserChange(page.begin)
  return page
}
