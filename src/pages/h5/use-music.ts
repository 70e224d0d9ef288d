import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { ref } from 'vue'

/** Music that goes on until the page ends. Below another page, where nothing could stop it, it waits. */
export function useMusic(src: string) {
  const playing = ref(false)
  let player: UniApp.InnerAudioContext | undefined
  let wanted = true
  let shown = true

  function begin() {
    player = uni.createInnerAudioContext()
    player.onPlay(() => playing.value = true)
    player.onPause(() => playing.value = false)
    player.onError(() => playing.value = false)
    Object.assign(player, { loop: true, autoplay: shown, src })
  }

  function toggle() {
    wanted = !playing.value
    wanted ? player?.play() : player?.pause()
  }

  /** Browsers may have held the music back until the user touched something. */
  function goOn() {
    if (wanted && player?.paused)
      player.play()
  }

  onHide(() => {
    shown = false
    player?.pause()
  })
  onShow(() => {
    shown = true
    goOn()
  })
  onUnload(() => player?.destroy())
  return { playing, begin, toggle, goOn }
}
