/** What a road book tells at a glance. */
import type { ItineraryItem, RoadBookDay, RoadBookPicture, RoadBookRecord } from '@/services/api/reading'
import dayjs from 'dayjs'

export interface Stop extends ItineraryItem { textAndpicture: { text: string, textPictureSort: number, picture: RoadBookPicture[] }[] }

export interface Day {
  /** YYYY-MM-DD */
  date: string
  stops: Stop[]
}

/** The server leaves out what a stop has nothing of. */
const whole = (stop: ItineraryItem): Stop => ({ ...stop, textAndpicture: (stop.textAndpicture ?? []).map(({ text = '', picture = [], ...part }) => ({ ...part, text, picture })) })

export function daysOf(list: RoadBookDay[] = []): Day[] {
  return list.flatMap(day => Object.entries(day).map(([date, stops = []]) => ({ date: date.slice(0, 10), stops: stops.map(whole) })))
}

type Trip = Pick<RoadBookRecord, 'itemList' | 'endPositionName' | 'endLatitude' | 'endLongitude' | 'travelStartTime' | 'travelEndTime'>

/** The author's own destination, or the last stop. Without stops it has no place on the map. */
export function destinationOf({ itemList, endPositionName, endLatitude, endLongitude }: Trip) {
  const days = daysOf(itemList)
  const stops = days[days.length - 1]?.stops ?? []
  const last = stops[stops.length - 1]
  const name = endPositionName || last?.positionName || ''
  return { name, place: placeOf({ positionName: name, latitude: last && (endLatitude || last.latitude), longitude: last && (endLongitude || last.longitude) }) }
}

/** For the map; nothing while no place was chosen. */
function placeOf({ positionName = '', latitude, longitude }: Pick<ItineraryItem, 'positionName' | 'latitude' | 'longitude'>) {
  return Number(latitude) && Number(longitude) ? { latitude: Number(latitude), longitude: Number(longitude), name: positionName, address: positionName } : undefined
}

export const dateOf = (date?: string) => date ? dayjs(date).format('YYYY.MM.DD') : ''
export const timeOf = ({ travelStartTime, travelEndTime }: Trip) => `${dateOf(travelStartTime)}-${dateOf(travelEndTime)}`

/** The stops for the map. Two alone have no direction, more begin and end somewhere. */
export function markersOf(days: Day[]) {
  const stops = days.flatMap(day => day.stops)
  const iconOf = (place: number) => stops.length < 3 ? 'dot' : place === 0 ? 'start' : place === stops.length - 1 ? 'end' : 'dot'
  return stops.map(({ latitude, longitude, positionName: title = '' }, i) => ({ latitude, longitude, title, width: 12, height: 12, iconPath: `/static/route/${iconOf(i)}.png` }))
}
