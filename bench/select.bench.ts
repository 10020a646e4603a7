/*
 * Times what a drag and a tick of the clock cost when much depends on them. The first part drags
 * one of 300 selected images, once alone and once with six selectors read after each step, so the
 * difference is the price of the panel. The second part evaluates 100 expressions for each second
 * that passes.
 */
import { calculateExpression } from '../ui/data/expression/evaluate'
import { getDataSource } from '../ui/data/expression/previewValues'
import { createTagGetter } from '../ui/data/expression/segments'
import { make } from '../ui/model/testScene'
import {
  getHeightValues,
  getRotationValues,
  getWidthValues,
  getXValues,
  getYValues,
} from '../ui/store/select/geometryValues'
import { getApplyThemeColorValues } from '../ui/store/select/themeColors'
import { getDataSources } from '../ui/store/select/watchData'
import { openTestFace } from '../ui/store/testStore'
import { setMultipleTransformProperty } from '../ui/store/watchface/geometry'
import { measure, type Report } from './measure'

const ids = Array.from({ length: 300 }, (_, at) => `image ${at}`)
const panel = [getXValues, getYValues, getWidthValues, getHeightValues, getRotationValues, getApplyThemeColorValues]
const ZONES = ['Asia/Seoul', 'Europe/London', 'America/New_York']
const EXPRESSIONS = 100

export default function benchSelect(report: Report): void {
  const store = openTestFace(
    ids.map(id => make(id, undefined, [10, 10, 20, 20])),
    ids,
  )
  const drag = (x: number) =>
    store.dispatch(setMultipleTransformProperty([{ id: 'image 7', rect: { x, y: 20, width: 20, height: 20 } }]))
  const answer = (at: number) => {
    drag(at)
    // The drag has just changed the state, so the selectors are asked about a new state and not
    // the one they last saw.
    return panel.map(read => read(store.getState()))
  }
  const alone = measure(300, drag)
  report('one of 300 selected elements is dragged a step', alone)
  report('a step with place, size, turn and tint of all', measure(300, answer), { more: 1, than: alone })

  const moment = getDataSources(store.getState())
  const tick = (second: number) => {
    const now = { ...moment, UTC_TS: moment.UTC_TS + second * 1000 }
    for (let at = 0; at < EXPRESSIONS; at++) {
      // The zones take turns: expression 4 gets 4 % 3 = 1, which is London.
      const local = getDataSource(now, { timeZone: ZONES[at % ZONES.length] })
      // The number makes each text different. Expression 4 is ([SEC] + 4) * 6, which gives 84 when
      // SEC is 10.
      calculateExpression(`([SEC] + ${at}) * 6`, createTagGetter(local))
    }
  }
  report(`a tick with ${EXPRESSIONS} expressions in ${ZONES.length} time zones`, measure(300, tick), 1)
}
