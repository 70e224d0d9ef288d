/** Marks in a vehicle's paint */
import { chance, named, svg } from './motifs'

/** A mark in a vehicle's paint with the ruler beside it: "white-1" */
export function scratch(seed: string, width: number, height: number): string {
  const random = chance(`scratch${seed}`)
  // What stands before the first dash picks the paint, so "white-1" and "white-2" share it and
  // differ in their seed. A colour that is not in the list becomes grey.
  const { body, dark } = named[seed.split('-')[0] as keyof typeof named] ?? named.grey
  // The mark starts at 55% of the height at the lowest. The ring around it then reaches 55 + 6 +
  // 20 = 81%, just above the ruler at 82%.
  const [x, y] = [width * (0.3 + random() * 0.2), height * (0.35 + random() * 0.2)]
  const marks = Array.from({ length: 3 }, (_, i) => `M${x + i * 14} ${y + i * 9} l${width * (0.12 + random() * 0.12)} ${height * (0.05 + random() * 0.1)}`).join(' ')
  // Twenty ticks run from 10% to 86% of the width, and those at 0, 5, 10 and 15 are long.
  const ruler = Array.from({ length: 20 }, (_, i) => `M${width * 0.1 + i * width * 0.04} ${height * 0.82} v${i % 5 ? 10 : 20}`).join(' ')
  return svg(width, height, `<defs><linearGradient id="a" x2="1" y2="1"><stop stop-color="${body}"/><stop offset=".55" stop-color="#fff" stop-opacity=".3"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>
    <rect width="${width}" height="${height}" fill="${body}"/><rect width="${width}" height="${height}" fill="url(#a)"/>
    <path stroke="${dark}" stroke-width="5" d="M0 ${height * 0.2} L${width} ${height * 0.14}"/><path stroke="#fff" stroke-width="3" stroke-linecap="round" opacity=".85" d="${marks}"/>
    <circle cx="${x + width * 0.1}" cy="${y + height * 0.06}" r="${height * 0.2}" fill="none" stroke="#c95658" stroke-width="5"/>
    <rect x="${width * 0.06}" y="${height * 0.82}" width="${width * 0.88}" height="${height * 0.1}" fill="#f4e3b4"/><path stroke="#212121" stroke-width="2" d="${ruler}"/>`)
}
