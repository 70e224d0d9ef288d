/*
 * Checks that an Lv5 without a confirming auditResult falls back to Lv4, while a lower level keeps
 * its own name.
 */
import { expect, it } from 'vitest'
import { shownLevel } from './levels'

it.each([
  [{ levelCode: 'Lv5', auditResult: 12781002 }, 'Lv4 先锋探享家'],
  [{ levelCode: 'Lv5' }, 'Lv4 先锋探享家'],
  [{ levelCode: 'Lv5', auditResult: '12781001' }, 'Lv5 山脊行者'],
  [{ levelCode: 'Lv3', auditResult: 12781002 }, 'Lv3 名'],
])('%o is shown as %s', (record, shown) => {
  // Relies on shownLevel returning levelCode before levelName.
  expect(Object.values(shownLevel({ levelName: '名', adventurePoint: 0, ...record })).join(' ')).toBe(shown)
})
