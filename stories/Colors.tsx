import { type MouseEvent, useState } from 'react'
import type { GradientKind } from '../share/types/color'
import { ColorWhite } from '../share/util/colors'
import { MultiColorPickerDialog } from '../ui/controls/colors/MultiColorPickerDialog'
import { Swatch } from '../ui/controls/colors/Swatch'
import { FaceView } from '../ui/face/FaceView'
import { colorToString } from '../ui/model/colors/colorTexts'
import { getGradientColors } from '../ui/model/elements/derivedAccessors'
import { setDialogPositionInfo } from '../ui/store/editor/editor'
import { useAppDispatch, useAppSelector } from '../ui/store/hooks'
import type { RootState } from '../ui/store/rootReducer'
import { getSelectedElements } from '../ui/store/select/selection'
import { setCurrentElementsColorInfo, setCurrentElementsColorType } from '../ui/store/watchface/colors'
import { WithFace } from './page/WithFace'

const KINDS: readonly GradientKind[] = ['linear', 'radial', 'sweep']

/** The fill of a layer, edited in the dialog and undone in one step. */
export const Gradient = () => (
  <WithFace face="rectangles" selected={[0]}>
    <Page kinds={KINDS} />
  </WithFace>
)
export const Solid = () => (
  <WithFace face="rectangles" selected={[0]}>
    <Page />
  </WithFace>
)

/** The dialog, open from the start. */
export const Picker = () => (
  <WithFace
    face="rectangles"
    selected={[0]}
    prepare={({ dispatch }) => dispatch(setCurrentElementsColorType({ colorType: 'sweep' }))}
  >
    <Page kinds={KINDS} isOpened />
  </WithFace>
)

function Page({ kinds, isOpened = false }: { kinds?: readonly GradientKind[]; isOpened?: boolean }) {
  const dispatch = useAppDispatch()
  const [isOpen, setIsOpen] = useState(isOpened)
  const color = useAppSelector(getFill)
  const open = ({ clientX: x, clientY: y }: MouseEvent) => {
    dispatch(setDialogPositionInfo({ x, y }))
    setIsOpen(true)
  }
  return (
    <main style={{ height: '100vh', padding: 20, background: 'var(--canvas)' }}>
      <div style={{ position: 'absolute', right: 260 }}>
        <Swatch label="Fill" color={colorToString(color)} onClick={open} />
      </div>
      <div style={{ position: 'relative', width: 450, height: 450 }}>
        <FaceView />
      </div>
      {isOpen && (
        <MultiColorPickerDialog
          colorsSelector={getFill}
          supportGradientTypes={kinds}
          onChangeColorType={colorType => dispatch(setCurrentElementsColorType({ colorType }))}
          onChangeColors={value => dispatch(setCurrentElementsColorInfo(value))}
          onCloseDialog={() => setIsOpen(false)}
        />
      )}
    </main>
  )
}

function getFill(state: RootState) {
  const [element] = getSelectedElements(state)
  return (element && getGradientColors(element)) ?? element?.categories.color?.properties.color.value ?? ColorWhite
}
