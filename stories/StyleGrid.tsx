import { useEffect } from 'react'
import type { ElementType } from '../share/types/element'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { ClockStyles } from '../ui/properties/styles/ClockStyles'
import { StyleGrid } from '../ui/properties/styles/StyleGrid'
import { useAppSelector, useAppStore } from '../ui/store/hooks'
import { getAllElements } from '../ui/store/select/face'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { setFontStyleProperty } from '../ui/store/watchface/texts'
import { WithFace } from './page/WithFace'

const show = (type: ElementType, face = 'styles') => (
  <WithFace face={face}>
    <Grid type={type} />
  </WithFace>
)

function Grid({ type }: { type: ElementType }) {
  const id = useAppSelector(state => getAllElements(state).find(element => element.type === type)?.id)
  const { dispatch } = useAppStore()
  useEffect(() => {
    if (id && type === 'digitalClock') {
      dispatch(changeCurrentElements({ elements: [id] }))
      for (const value of ['Oswald-Bold', 'PaletteMosaic-Regular', 'Montserrat-Light']) {
        dispatch(setFontStyleProperty({ name: value, value }))
      }
    }
  }, [id, type, dispatch])
  return (
    <div style={{ width: 'var(--properties-width)', background: 'var(--panel)' }}>
      {id && (type === 'analogClock' ? <ClockStyles id={id} /> : <StyleGrid id={id} />)}
      <DialogWrapperGroup />
    </div>
  )
}

export const Image = () => show('image')
export const AnalogClock = () => show('analogClock')
export const DigitalClock = () => show('digitalClock', 'kinds')
export const Empty = () => show('image', 'kinds')
