/** A page from the network loads the picture of the offline state while there is a network, and holds it. */
export function keepOfflinePicture() {
  const picture = new Image()
  // After everything that the first page waits for.
  window.addEventListener('load', () => picture.src = `${import.meta.env.BASE_URL}static/images/empty/wifi.png`)
}
