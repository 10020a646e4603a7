import type { CategoryKey } from '../share/types/category'
import type { Element, ElementType } from '../share/types/element'
import type { MediaOption } from '../share/types/propertyValues'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { getImageValue } from '../ui/model/elements/elementAccessors'
import { ChangeImageAction } from '../ui/model/elements/tapActions'
import type { Edit } from '../ui/properties/edits/edit'
import { handMovementEdit, sourceEdit } from '../ui/properties/edits/hands'
import { actionTypeEdit, appEdit, setAction, tapAppliedEdit } from '../ui/properties/edits/taps'
import { editTiltAxis, tiltAppliedEdit } from '../ui/properties/edits/tilt'
import { PropertiesPanel } from '../ui/properties/PropertiesPanel'
import { dispatchAll } from '../ui/properties/rows/useEdit'
import { LanguageDialog } from '../ui/properties/time/LanguageDialog'
import type { AppStore } from '../ui/store/rootReducer'
import { getAllElements } from '../ui/store/select/face'
import { setCurrentElementsProperty, setIsExpanded } from '../ui/store/watchface/properties'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { WithFace } from './page/WithFace'

type Shown = {
  type: ElementType
  timeFormat?: Element['timeFormat']
  /** The one section that is open. */
  category: CategoryKey
  prepare?: (store: AppStore) => void
}

/** The panel for one layer, with nothing but the section that the story is about. */
const show = (shown: Shown) => (
  <WithFace face="kinds" prepare={store => select(store, shown)}>
    <div style={{ display: 'grid', width: 'var(--properties-width)', height: '100vh', marginLeft: 'auto' }}>
      <PropertiesPanel />
      <DialogWrapperGroup />
    </div>
  </WithFace>
)

function select(store: AppStore, { type, timeFormat, category, prepare }: Shown): void {
  const element = getAllElements(store.getState()).find(
    each => each.type === type && !each.complicationField && (!timeFormat || each.timeFormat === timeFormat),
  )
  if (element) {
    const { id, categories } = element
    const keys = Object.keys(categories) as CategoryKey[]
    store.dispatch(setIsExpanded(keys.map(key => ({ id, category: key, propValue: key === category }))))
    store.dispatch(changeCurrentElements({ elements: [id] }))
    prepare?.(store)
  }
}

const apply = <Value,>(store: AppStore, edit: Edit<Value>, value: Value) =>
  dispatchAll(store, state => edit.change(value, state))

export const RadialIndicator = () => show({ type: 'analogHandCustom', category: 'rotation' })
const sweep = (store: AppStore) => {
  apply(store, sourceEdit, 'SEC')
  apply(store, handMovementEdit, 'sweep')
}
export const SweepingIndicator = () => show({ type: 'analogHandCustom', category: 'rotation', prepare: sweep })
export const SecondHand = () => show({ type: 'analogHandSec', category: 'rotation' })
export const AnalogClock = () => show({ type: 'analogClock', category: 'rotation' })
export const DateAndTime = () => show({ type: 'date', category: 'date' })
export const DigitalClock = () => show({ type: 'digitalClock', timeFormat: 'hm', category: 'digitalClockType' })
export const Digits = () => show({ type: 'digitalClockGroup', category: 'digitalClockType' })
export const Colon = () => show({ type: 'colon', category: 'colon' })
export const Index = () => show({ type: 'index', category: 'index' })

const openApp = (store: AppStore) => {
  apply(store, tapAppliedEdit, true)
  apply(store, actionTypeEdit, 'openApp')
  apply(store, appEdit, 'custom')
}
export const OpenApp = () => show({ type: 'text', category: 'action', prepare: openApp })

/** Gives the layer other pictures of the face for a tap. */
const changePictures = (store: AppStore) => {
  const images = getAllElements(store.getState()).map(getImageValue).filter(Boolean)
  const value = images.slice(0, 4).map((path): MediaOption => ({ path }))
  apply(store, tapAppliedEdit, true)
  apply(store, actionTypeEdit, 'changeImage')
  store.dispatch(setAction({ ...ChangeImageAction, type: 'changeImage', value }))
}
export const Taps = () => show({ type: 'image', category: 'action', prepare: changePictures })

const tilt = (store: AppStore) => {
  apply(store, tiltAppliedEdit, true)
  apply(store, editTiltAxis('x'), true)
}
export const Tilt = () => show({ type: 'image', category: 'gyro', prepare: tilt })
const addThumbnail = (store: AppStore) => {
  const path = getAllElements(store.getState()).map(getImageValue).find(Boolean) ?? ''
  const propValue = { name: 'Preview', path }
  store.dispatch(setCurrentElementsProperty({ category: 'trigger', propName: 'thumbnail', propValue }))
}
export const Animation = () => show({ type: 'multimedia', category: 'trigger', prepare: addThumbnail })

export const Languages = () => (
  <WithFace>
    <LanguageDialog languages={['en_US', 'ko_KR', 'fr_FR']} onClose={() => {}} />
  </WithFace>
)
