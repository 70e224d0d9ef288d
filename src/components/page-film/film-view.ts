/** The web's own player. This runs where the page is drawn: on phones the page's own script cannot reach the elements. */
export interface Film {
  src: string
  poster: string
  playing: boolean
  muted: boolean
  loop: boolean
  controls: boolean
  fit: 'cover' | 'contain'
}

type Tell = (word: 'play' | 'pause' | 'end') => void

/** What the page wants of each player, which has buttons of its own */
const wanted = new WeakMap<HTMLVideoElement, Film>()

function begin(place: HTMLElement, tell: Tell) {
  const player = document.createElement('video')
  for (const name of ['playsinline', 'webkit-playsinline'])
    player.setAttribute(name, '')
  player.preload = 'metadata'
  Object.assign(player.style, { display: 'block', width: '100%', height: '100%' })
  player.onplay = () => wanted.get(player)!.playing || tell('play')
  // One that is taken off the page stops too.
  player.onpause = () => wanted.get(player)!.playing && player.isConnected && tell('pause')
  player.onended = player.onerror = () => tell('end')
  return place.appendChild(player)
}

export function show(film: Film, _: unknown, owner: { callMethod: (name: string, word: string) => void }, { $el }: { $el: HTMLElement }) {
  const player = $el.querySelector('video') ?? begin($el, word => owner.callMethod('heard', word))
  const { src, poster, playing, muted, loop, controls, fit } = film
  wanted.set(player, film)
  Object.assign(player, { poster, muted, loop, controls })
  player.style.objectFit = fit
  if (player.getAttribute('src') !== src)
    player.src = src
  if (playing)
    // Where a browser plays nothing aloud by itself, the player's own buttons begin it.
    player.play().catch(() => {})
  else
    player.pause()
}
