/** Runs as soon as a page includes it: a long press on a picture offers to save it. */

/** The touch framework of the page */
declare const mui: { init: (options: object) => void }

mui.init({ gestureConfig: { longtap: true }, swipeBack: true, keyEventBind: { backbutton: false, menubutton: false } })

const PRESS = 2000
const REACH = 10

const refusals: Record<number, string> = { 2: '未授予存储权限，无法保存图片到相册，请在设置中开启权限。' }

function save(address: string) {
  plus.downloader.createDownload(address, {}, ({ filename }, status) => status === 200 && plus.gallery.save(
    filename!,
    () => plus.nativeUI.toast('保存成功，请到相册查看'),
    ({ code }) => plus.nativeUI.toast(refusals[code] ?? '保存失败，请稍后再试'),
  )).start()
}

/** What is shown may be a smaller copy. */
const original = (picture: HTMLImageElement) => picture.closest('uni-image')?.getAttribute('data-original') || picture.src

let start = { clientX: 0, clientY: 0 }
let press: ReturnType<typeof setTimeout> | undefined
const end = () => clearTimeout(press)

document.addEventListener('touchstart', ({ target, touches }) => {
  end()
  if (!(target instanceof HTMLImageElement))
    return
  start = touches[0]
  press = setTimeout(() => plus.nativeUI.confirm('是否保存到相册？', ({ index }) => index === 0 && save(original(target)), '提示', ['下载', '取消']), PRESS)
})
document.addEventListener('touchmove', ({ touches: [{ clientX, clientY }] }) => {
  if (Math.abs(clientX - start.clientX) > REACH || Math.abs(clientY - start.clientY) > REACH)
    end()
})
document.addEventListener('touchend', end)
document.addEventListener('touchcancel', end)
