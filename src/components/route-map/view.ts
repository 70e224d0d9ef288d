/** What a map has to show so that all of its places are seen. */
import { clamp } from 'es-toolkit'

export interface Place { latitude: number, longitude: number }
export interface MapView extends Place { scale: number }

/** px between a place and the edges, with room for its sign and for its name above */
const BESIDE = 40
const ABOVE = 64
const TILE = 256
const middle = (values: number[]) => (Math.min(...values) + Math.max(...values)) / 2
const span = (values: number[]) => Math.max(...values) - Math.min(...values)

/** Markers that have a place, read as numbers. A coordinate of 0 is none. */
export function placed<T extends { latitude?: unknown, longitude?: unknown }>(markers: T[]): (T & Place)[] {
  return markers
    .map(marker => ({ ...marker, latitude: Number(marker.latitude), longitude: Number(marker.longitude) }))
    .filter(({ latitude, longitude }) => latitude && longitude && Number.isFinite(latitude + longitude))
}

/** Where a place lies on the whole world's map, in px from the top left */
export function pixelsOf({ latitude, longitude }: Place, scale: number) {
  const world = TILE * 2 ** scale
  return { x: world * (0.5 + longitude / 360), y: world * (0.5 - Math.log(Math.tan(Math.PI / 4 + latitude * Math.PI / 360)) / (2 * Math.PI)) }
}

const latitudeAt = (y: number, scale: number) => Math.atan(Math.sinh(Math.PI * (1 - 2 * y / (TILE * 2 ** scale)))) * 180 / Math.PI

/** The closest view of a map of so many px, whose lowest ones a panel covers. */
export function viewOf(places: Place[], width: number, height: number, below = 0): MapView {
  const latitudes = places.map(place => place.latitude)
  const longitudes = places.map(place => place.longitude)
  const fits = (scale: number) => {
    const points = places.map(place => pixelsOf(place, scale))
    return span(points.map(({ x }) => x)) <= width - 2 * BESIDE && span(points.map(({ y }) => y)) <= height - below - 2 * ABOVE
  }
  let scale = clamp(Math.floor(14 - Math.log2(111 * Math.max(span(latitudes), span(longitudes)))), 3, 18)
  while (scale > 3 && !fits(scale))
    scale--
  const longitude = middle(longitudes)
  const { y } = pixelsOf({ latitude: middle(latitudes), longitude }, scale)
  return { longitude, latitude: below ? latitudeAt(y + below / 2, scale) : middle(latitudes), scale }
}
