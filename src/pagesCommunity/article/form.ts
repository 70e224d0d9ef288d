/** An article while it is written. */
import type { ArticleDraftRecord, ArticleSaveRequest } from '@/services/api/writing'
import { constant, same } from '@/services/words/constant'
import { isEmpty } from '@/services/words/texts'

export interface ArticleAttachment {
  type: 'image' | 'video'
  /** The key in the file store, or a loaded video's address */
  filePath: string
  /** What its tile shows: the picture, or the video's first one */
  previewUrl: string
  /** What the player plays */
  film?: string
}

export interface ArticleForm extends Pick<ArticleSaveRequest, 'title' | 'content' | 'city' | 'cityCode' | 'province' | 'sync' | 'cover' | 'latitude' | 'longitude' | 'positionName'> {
  /** Pictures, or one video */
  attach: ArticleAttachment[]
  /** The cover's address */
  cover_img: string
  topicLabel: string[]
}

export const newForm = (): ArticleForm => ({ title: '', content: '', city: '', cityCode: '', province: '', sync: false, attach: [], cover_img: '', cover: '', latitude: null, longitude: null, positionName: '', topicLabel: [] })

/** What was stored, ready to be gone on with */
export function formOf({ content1, content2 }: ArticleDraftRecord, topicLabel: string[]): ArticleForm {
  const { title, content, cover, ref_cover, city, province, positionName, sync } = content2
  const film = content1.find(row => same(row.content_type, constant.articleVideo))
  const pictures = content1.filter(row => same(row.content_type, constant.articleImg))
  return {
    ...newForm(),
    title: title ?? '',
    content: content ?? '',
    cover: ref_cover ?? '',
    cover_img: cover ?? '',
    city: city ?? '',
    province: province ?? '',
    positionName: positionName ?? '',
    sync: Boolean(sync),
    attach: [
      ...film ? [{ type: 'video' as const, filePath: film.file_name, previewUrl: film.first_screen_pic || film.ref_cover || '', film: film.file_name }] : [],
      ...pictures.map(row => ({ type: 'image' as const, filePath: row.ref_file_name ?? '', previewUrl: row.file_name })),
    ],
    topicLabel,
  }
}

/** The first thing that is missing before the article can be published */
export function gapIn({ title, content, cover }: ArticleForm): string {
  return isEmpty(title) ? '请输入文章标题' : isEmpty(content) ? '请输入正文内容' : cover ? '' : '请上传封面图'
}

export function buildArticleBody({ cover_img, attach, topicLabel, ...form }: ArticleForm): Omit<ArticleSaveRequest, 'id' | 'publishStatus'> {
  const files = (type: ArticleAttachment['type']) => attach.filter(file => file.type === type).map(({ filePath }) => filePath)
  return {
    ...form,
    rangeType: 97481001,
    attach: JSON.stringify(files('image')),
    articleVideoReqDTOS: files('video').map(fileName => ({ fileName, taskId: '' })),
    topicLabel: topicLabel.join(','),
  }
}
