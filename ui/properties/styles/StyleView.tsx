/*
 * Chooses what the style tab shows for the current selection. describeSelection reduces the state
 * to an id and a kind, and StyleView picks its sections from these two: 'part' drops the editor
 * button, 'clock' and 'styleable' add a section of styles, and the theme palette stays for each
 * kind.
 */
import { openStyleSetEditor } from '../../command/styleSetCommands'
import { ButtonTextSmall } from '../../controls/Button'
import { isComplicationComponent, isStyleableElement } from '../../model/elements/elementTypes'
import { useAppSelector, useAppStore, useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { isClipperOfMaskSelected } from '../../store/select/masks'
import { getSingleElement } from '../../store/select/selection'
import { getValidStyleGroups } from '../../store/select/styles'
import { ThemeColorPalette } from '../colors/ThemeColorPalette'
import { AddStyleHeader } from './AddStyleHeader'
import { ClockStyles } from './ClockStyles'
import { StyleGrid } from './StyleGrid'
import styles from './StyleView.module.css'

/** The looks among which the wearer chooses: those of the selected layer, and the theme colours. */
export function StyleView() {
  // The section is keyed by this id, so selecting another element mounts it anew and no local
  // state, such as a half-finished drag, carries over.
  const { id, kind } = useStateValue(describeSelection)
  return (
    <>
      {kind !== 'part' && <EditorButton />}
      {id !== undefined && (kind === 'clock' || kind === 'styleable') && (
        <section key={id} className={styles.styles}>
          <AddStyleHeader id={id} />
          {kind === 'clock' ? <ClockStyles id={id} /> : <StyleGrid id={id} />}
        </section>
      )}
      <ThemeColorPalette />
    </>
  )
}

function EditorButton() {
  const store = useAppStore()
  // Selects a boolean rather than the groups, so the button renders again only when the answer
  // flips between none and some.
  const hasSets = useAppSelector(state => getValidStyleGroups(state).length > 0)
  return (
    <div className={styles.editor}>
      <ButtonTextSmall disabled={!hasSets} onClick={() => openStyleSetEditor(store)}>
        Customization Editor
      </ButtonTextSmall>
    </div>
  )
}

/** The kind of selection: the looks in a slot come from its provider, and a shape that clips others has none. */
function describeSelection(state: RootState): { id?: string; kind: 'part' | 'clock' | 'styleable' | 'other' } {
  const element = getSingleElement(state)
  // No id is returned here, which by itself keeps the section of styles away.
  if (!element || isClipperOfMaskSelected(state)) {
    return { kind: 'other' }
  }
  const { id, type } = element
  // Comes before the type is looked at, so an element in a complication counts as 'part' even if
  // it is an analog clock or styleable as well.
  if (isComplicationComponent(element)) {
    return { id, kind: 'part' }
  }
  // The clock is picked out first, because it gets ClockStyles instead of the grid, whether or not
  // isStyleableElement would accept it.
  return { id, kind: type === 'analogClock' ? 'clock' : isStyleableElement(element) ? 'styleable' : 'other' }
}
