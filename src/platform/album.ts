/** Pictures that come as data URLs, and their way into the phone's album. */

type Load = (address: string) => Promise<string>

const isData = (picture: string) => picture.startsWith('data:image')

/** Files are made of PNG as they are, of all other kinds as JPEG. */
export function pictureKind(dataUrl: string): 'png' | 'jpg' {
  const type = /^data:image\/(\w+);base64,/.exec(dataUrl)?.[1]
  if (!type)
    throw new Error('Invalid base64 format')
  return type === 'png' ? 'png' : 'jpg'
}

/** A picture as WeChat takes it. */
export async function asFile(picture: string | undefined, pictureFile: Load) {
  return picture && isData(picture)
    ? pictureFile(picture).catch(() => Promise.reject(new Error('图片处理失败')))
    : picture
}

interface Steps {
  pictureFile: Load
  download: Load
  keep: (path: string) => Promise<void>
}

/** Saves a picture, with a word for the user at each turn, and tells whether it is there. */
export async function saveToAlbum(picture: string, { pictureFile, download, keep }: Steps): Promise<boolean> {
  const end = (title: string, saved = false) => {
    uni.hideLoading()
    uni.showToast({ title, icon: saved ? 'success' : 'none' })
    return saved
  }
  let path = picture
  if (isData(picture) || picture.startsWith('http')) {
    const [load, doing, failed] = isData(picture) ? [pictureFile, '处理中...', '图片处理失败'] as const : [download, '下载中...', '下载失败'] as const
    uni.showLoading({ title: doing, mask: true })
    try {
      path = await load(picture)
    }
    catch {
      return end(failed)
    }
  }
  return keep(path).then(() => end('保存成功', true), () => end('保存失败'))
}
