import { toQuery } from '@/services/words/address'

/** The page that a campaign leads to. The editor of articles begins with the campaign's topic in place of any other. */
export function withTopic(appUrl: string, topic?: string): string {
  if (!topic || !appUrl.includes('/pagesCommunity/article/create'))
    return appUrl
  const [path, query = ''] = appUrl.split('?')
  const others = query.split('&').filter(pair => pair && !pair.startsWith('topic='))
  return `${path}?${[...others, toQuery({ topic })].join('&')}`
}
