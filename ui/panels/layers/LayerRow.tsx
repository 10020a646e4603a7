import { memo } from 'react'
import { classes } from '../../controls/classes'
import { useAppDispatch, useAppSelector, useElementValue } from '../../store/hooks'
import { isSelectedElement } from '../../store/select/selection'
import { changeCurrentElements } from '../../store/watchface/selection'
import styles from './LayerRow.module.css'

export const LayerRow = memo(function LayerRow({ id }: { id: string }) {
  const dispatch = useAppDispatch()
  const name = useElementValue(id, element => element.name)
  const isPicked = useAppSelector(state => isSelectedElement(state, id))
  return (
    <li>
      <button
        type="button"
        className={styles.row}
        aria-pressed={isPicked}
        onClick={() => dispatch(changeCurrentElements({ elements: [id] }))}
      >
        <span className={classes(styles.name, isPicked && 'on-color')}>{name}</span>
      </button>
    </li>
  )
})
