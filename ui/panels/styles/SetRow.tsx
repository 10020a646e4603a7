import { ChevronDown, ChevronRight, type LucideIcon, Merge, Palette, Split } from 'lucide-react'
import { memo, type ReactNode } from 'react'
import type { StyleGroupEntry } from '../../../share/types/styleGroup'
import { renameLayer } from '../../command/renameLayer'
import { classes } from '../../controls/classes'
import { canDoUngroupStyleGroup, isStyleGroupInfo } from '../../model/styles/styleGroups'
import { setStyleGroupRenameElement } from '../../store/editor/editor'
import { useAppSelector, useAppStore, useElementValue } from '../../store/hooks'
import { getStyleGroupRenamingElement } from '../../store/select/editor'
import { getStoredPlace } from '../../store/select/styleGroups'
import { setStyleGroupCollapse } from '../../store/watchface/styleGroupSelection'
import { getLayerIcon } from '../layerIcons'
import { NameField } from '../NameField'
import { pickRow, pressRow, releaseRow } from './pickRow'
import styles from './SetRow.module.css'
import { useDrop } from './useDrop'

export const EntryRow = memo(function EntryRow({ entry, isPicked }: { entry: StyleGroupEntry; isPicked: boolean }) {
  const { dispatch, getState } = useAppStore()
  const isOpen = isStyleGroupInfo(entry) ? !entry.collapse : undefined
  const Kind = isStyleGroupInfo(entry) ? (canDoUngroupStyleGroup(entry) ? Merge : Split) : Palette
  const turn = () =>
    dispatch(setStyleGroupCollapse({ index: getStoredPlace(getState(), entry.id), collapse: !entry.collapse }))
  return (
    <Row
      id={entry.id}
      isPicked={isPicked}
      isOpen={isOpen}
      turn={turn}
      icon={Kind}
      // A set is known by the Text ID of its name.
      name={entry.stringResId || entry.name}
    />
  )
})

export const ElementRow = memo(function ElementRow({ id, isPicked }: { id: string; isPicked: boolean }) {
  const store = useAppStore()
  const { name, icon } = useElementValue(id, element => ({ name: element.name, icon: getLayerIcon(element) }))
  const isRenamed = useAppSelector(state => getStyleGroupRenamingElement(state) === id)
  return (
    <Row
      id={id}
      isPicked={isPicked}
      isNested
      icon={icon}
      name={name}
      field={
        isRenamed && (
          <NameField
            name={name}
            onChange={typed => renameLayer(store, id, typed)}
            onEnd={() => store.dispatch(setStyleGroupRenameElement({ id: '' }))}
          />
        )
      }
      onDoubleClick={() => store.dispatch(setStyleGroupRenameElement({ id }))}
    />
  )
})

type RowProps = {
  id: string
  isPicked: boolean
  isNested?: boolean
  /** Nothing for a row that holds no others. */
  isOpen?: boolean
  turn?: () => void
  icon?: LucideIcon
  name: string
  /** In place of the name while that is edited. */
  field?: ReactNode
  onDoubleClick?: () => void
}

function Row({ id, isPicked, isNested = false, isOpen, turn, icon: Kind, name, field, onDoubleClick }: RowProps) {
  const store = useAppStore()
  const Twist = isOpen ? ChevronDown : ChevronRight
  return (
    <div
      role="treeitem"
      aria-level={isNested ? 2 : 1}
      aria-selected={isPicked}
      aria-expanded={isOpen}
      tabIndex={-1}
      className={classes(styles.row, isNested && styles.nested)}
      onPointerDown={event => {
        // The menu is for what it is opened on.
        if (event.button === 0 || !isPicked) {
          pressRow(store, id, event)
        }
      }}
      onPointerUp={event => event.button === 0 && releaseRow(store, id, event)}
      onKeyDown={event => {
        if (event.target === event.currentTarget && (event.key === ' ' || event.key === 'Enter')) {
          event.preventDefault()
          pickRow(store, id)
        }
      }}
      onDoubleClick={onDoubleClick}
      {...useDrop(id, isPicked)}
      draggable={!field}
    >
      <span className={styles.twist}>
        {isOpen !== undefined && (
          <button type="button" tabIndex={-1} aria-label={isOpen ? 'Collapse' : 'Expand'} onClick={turn}>
            <Twist className="icon s12" />
          </button>
        )}
      </span>
      {Kind && <Kind className={classes('icon s14', styles.kind, isPicked && 'on-color')} />}
      {field || <span className={classes(styles.name, isPicked && 'on-color')}>{name}</span>}
    </div>
  )
}
