/*
 * Shows the styles of one element as a list of cells that can be reordered, and hands files
 * dropped on it to dropStyles. The list comes from the store, useStyleDrag supplies the handlers
 * and marks of each cell, and its spoken text is passed on to SpokenText. While there is no list a
 * hint takes its place; the drop area wraps both, so files can be dropped in either case.
 */
import { useEffect } from 'react'
import { dropStyles } from '../../command/elementStyles'
import { SpokenText } from '../../controls/SpokenText'
import { useFileDrop } from '../../controls/useDropPlace'
import { isFontStyleableElementType } from '../../model/elements/elementTypes'
import { getOriginalResource, getStyle } from '../../model/styles/elementStyles'
import { useAppSelector, useAppStore, useElementValue } from '../../store/hooks'
import { getProfileType } from '../../store/select/settings'
import { forgetStyleMarks } from './forgetStyleMarks'
import { StyleCell } from './StyleCell'
import styles from './StyleGrid.module.css'
import { useStyleDrag } from './useStyleDrag'

/** The looks of one layer, among which the wearer chooses. The first one is the layer's own and stays there. */
export function StyleGrid({ id }: { id: string }) {
  const store = useAppStore()
  // The three values are read together because the address of a cell depends on all of them: index
  // 0 gets `own` instead of its entry's path, and a font element gets no address at all.
  const { list, own, isFont } = useElementValue(id, element => ({
    list: getStyle(element),
    own: getOriginalResource(element),
    isFont: isFontStyleableElementType(element.type),
  }))
  const { spoken, getCellHandlers, onDragLeave } = useStyleDrag(id)
  // Runs after the first render and again when the store or the id changes, not on each edit of
  // the list.
  useEffect(() => forgetStyleMarks(store, id), [store, id])
  return (
    <div {...useFileDrop(files => void dropStyles(store, id, files))}>
      {list ? (
        <ul aria-label="Styles" className={styles.cells} onDragLeave={onDragLeave}>
          {list.map(({ path }, index) => (
            <StyleCell
              // biome-ignore lint/suspicious/noArrayIndexKey: a style is known by its place
              key={index}
              id={id}
              index={index}
              address={isFont ? undefined : index === 0 ? own : path}
              {...getCellHandlers(index)}
            />
          ))}
        </ul>
      ) : (
        <p className={styles.empty}>
          <Description isFont={isFont} />
        </p>
      )}
      <SpokenText>{spoken}</SpokenText>
    </div>
  )
}

function Description({ isFont }: { isFont: boolean }) {
  // Only the profile type 'watch' gets the longer wording; other types, and none, read as plain
  // 'device'.
  const device = useAppSelector(getProfileType) === 'watch' ? 'watch device' : 'device'
  return `Add ${isFont ? 'font' : 'optional image file'} to change style of the selected layer on ${device}`
}
