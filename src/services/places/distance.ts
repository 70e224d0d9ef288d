const RADIUS = 6371
const radians = (degrees: number | string) => Number(degrees) * Math.PI / 180

/** Kilometres between two places in degrees; not a number where a coordinate is missing. */
export function getDistance(longitude1: number | string, latitude1: number | string, longitude2: number | string, latitude2: number | string): number {
  const [a, b] = [radians(latitude1), radians(latitude2)]
  const half = Math.sin((a - b) / 2) ** 2 + Math.cos(a) * Math.cos(b) * Math.sin(radians(Number(longitude1) - Number(longitude2)) / 2) ** 2
  return 2 * RADIUS * Math.asin(Math.sqrt(half))
}
