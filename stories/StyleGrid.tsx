/*
 * Shows the styles of one element, found by its type in the face that WithFace loads. Grid looks
 * the id up in the store and draws ClockStyles for an analog clock and StyleGrid for other types.
 * The digital clock alone needs a step beforehand, in which addFonts gives it its fonts.
 */
import type { ElementType } from '../share/types/element'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { ClockStyles } from '../ui/properties/styles/ClockStyles'
import { StyleGrid } from '../ui/properties/styles/StyleGrid'
import { useAppSelector } from '../ui/store/hooks'
import type { AppStore, RootState } from '../ui/store/rootReducer'
import { getAllElements } from '../ui/store/select/face'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { setFontStyleProperty } from '../ui/store/watchface/texts'
import { WithFace } from './page/WithFace'

const show = (type: ElementType, face = 'styles') => (
  <WithFace face={face} prepare={type === 'digitalClock' ? addFonts : undefined}>
    <Grid type={type} />
  </WithFace>
)

/**
 * The first element of the type wins, and a face without one gives an empty id. As the result is a
 * string, Grid's selector compares it by value and not by identity.
 */
const getIdOf = (state: RootState, type: ElementType) =>
  getAllElements(state).find(element => element.type === type)?.id ?? ''

function addFonts({ dispatch, getState }: AppStore): void {
  // The font action below names no element, so the clock must be selected before the loop.
  dispatch(changeCurrentElements({ elements: [getIdOf(getState(), 'digitalClock')] }))
  for (const value of ['Oswald-Bold', 'PaletteMosaic-Regular', 'Montserrat-Light']) {
    dispatch(setFontStyleProperty({ name: value, value }))
  }
}

function Grid({ type }: { type: ElementType }) {
  const id = useAppSelector(state => getIdOf(state, type))
  return (
    <div style={{ width: 'var(--properties-width)', background: 'var(--panel)' }}>
      {type === 'analogClock' ? <ClockStyles id={id} /> : <StyleGrid id={id} />}
      <DialogWrapperGroup />
    </div>
  )
}

export const Image = () => show('image')
export const AnalogClock = () => show('analogClock')
export const DigitalClock = () => show('digitalClock', 'kinds')
export const Empty = () => show('image', 'kinds')
