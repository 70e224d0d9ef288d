import { Failure, within } from '@/services/clients/failure'

/** px. The picture lies on the phone with the unsaved article, and in its full size it would take all the room there. */
const WIDTH = 480

/** The beginning of a film as a picture. Only a browser can draw it, so this is for the page tree. */
export function getVideoFirstFrame(film: string): Promise<string> {
  const video = Object.assign(document.createElement('video'), { crossOrigin: 'anonymous', muted: true, autoplay: true, playsInline: true })
  const drawn = new Promise<string>((done, fail) => {
    let begun = false
    function seek() {
      if (begun)
        return
      begun = true
      // The very first picture is often black, and some phones show nothing before they have played for a moment.
      setTimeout(() => video.currentTime = Math.min(0.1, (video.duration || 0) / 2), 200)
    }
    video.onloadedmetadata = video.onloadeddata = seek
    video.onerror = () => fail(new Failure('', false, 'Error loading video'))
    video.onseeked = () => {
      const small = Math.min(1, WIDTH / video.videoWidth)
      const canvas = Object.assign(document.createElement('canvas'), { width: video.videoWidth * small, height: video.videoHeight * small })
      const pen = canvas.getContext('2d')
      if (!pen)
        return fail(new Failure('', false, 'Could not get canvas context'))
      pen.drawImage(video, 0, 0, canvas.width, canvas.height)
      done(canvas.toDataURL('image/jpeg'))
    }
    video.src = film
    video.play().catch(seek)
  })
  return within(20_000, drawn).finally(() => {
    video.onerror = null
    video.pause()
    video.removeAttribute('src')
  })
}
