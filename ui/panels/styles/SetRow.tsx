/*
 * Draws the two kinds of row in the tree of style sets, one for an entry and one for an element.
 * Both hand their name field, icon and state to a common Row, which turns pointer and key events
 * into picking, collapsing and dragging. Picking goes through pressRow and then releaseRow, in
 * that order. Collapsing and renaming are dispatched to the store, while the open list of options
 * is local state of the entry's name.
 */
import { ChevronDown, ChevronRight, type LucideIcon, Merge, Palette, Split } from 'lucide-react'
import { type KeyboardEvent, memo, type ReactNode, useState } from 'react'
import type { StyleGroupEntry } from '../../../share/types/styleGroup'
import { renameLayer } from '../../command/renameLayer'
import { nameStyles } from '../../command/styleSetCommands'
import { CutText } from '../../controls/CutText'
import { classes } from '../../controls/classes'
import { isMainPress } from '../../controls/modifiers'
import { LocalizationTextField } from '../../controls/textIds/LocalizationTextField'
import { STYLE_SET_STRING_RESOURCE_ID } from '../../data/texts/systemTexts'
import { canDoUngroupStyleGroup, isStyleGroupInfo } from '../../model/styles/styleGroups'
import { setStyleGroupRenameElement } from '../../store/editor/editor'
import { useAppSelector, useAppStore, useElementValue } from '../../store/hooks'
import { getStyleGroupRenamingElement } from '../../store/select/editor'
import { getStoredPlace } from '../../store/select/styleGroups'
import { setStyleGroupCollapse } from '../../store/watchface/styleGroupSelection'
import { getLayerIcon } from '../layerIcons'
import { NameField } from '../NameField'
import rowStyles from '../row.module.css'
import { OptionNames } from './OptionNames'
import { isWithin, pressRow, releaseRow } from './pickRow'
import styles from './SetRow.module.css'
import { useSetDrop } from './useSetDrop'

/**
 * SetList renders again while it scrolls, and memo spares the rows whose entry and pick are
 * unchanged.
 */
export const EntryRow = memo(function EntryRow({ entry, isPicked }: { entry: StyleGroupEntry; isPicked: boolean }) {
  const { dispatch, getState } = useAppStore()
  // Undefined is not the same as false here: theme colours hold no rows, so they get no button to
  // expand and do not react to the left and right arrows.
  const isOpen = isStyleGroupInfo(entry) ? !entry.collapse : undefined
  const Kind = isStyleGroupInfo(entry) ? (canDoUngroupStyleGroup(entry) ? Merge : Split) : Palette
  // The place is looked up by id at the moment of the click, so it fits the stored order of that
  // moment and not the order of the last render.
  const turn = () =>
    dispatch(setStyleGroupCollapse({ index: getStoredPlace(getState(), entry.id), collapse: !entry.collapse }))
  return (
    <Row
      id={entry.id}
      name={getTextId(entry)}
      isPicked={isPicked}
      isOpen={isOpen}
      turn={turn}
      icon={Kind}
      field={<EntryName entry={entry} isPicked={isPicked} />}
    />
  )
})

/** An entry is known by the Text ID of its name. Theme colours keep theirs. */
const getTextId = ({ stringResId, name }: StyleGroupEntry): string => stringResId || name

/**
 * The button doubles as the open state: undefined means closed, and a second press on it closes
 * the list again. It also leads to the row around it, which the list is anchored to.
 */
function EntryName({ entry, isPicked }: { entry: StyleGroupEntry; isPicked: boolean }) {
  const store = useAppStore()
  /** The button of the open list of options. */
  const [toggle, setToggle] = useState<HTMLElement>()
  // Serves as the field's value and, in capitals, as the title of the option list.
  const textId = getTextId(entry)
  return (
    <div className={classes(rowStyles.name, isPicked && 'on-color')}>
      <LocalizationTextField
        textId={textId}
        isSelected={isPicked}
        disabled={!isStyleGroupInfo(entry)}
        resettable
        resetValue={STYLE_SET_STRING_RESOURCE_ID}
        onChange={id => nameStyles(store, entry.id, id)}
        onTogglePanel={button => setToggle(toggle ? undefined : button)}
      />
      {toggle && (
        <OptionNames
          id={entry.id}
          anchor={toggle.closest<HTMLElement>('[role="treeitem"]')}
          toggle={toggle}
          title={`${textId.toUpperCase()} OPTIONS`}
          onClose={() => setToggle(undefined)}
        />
      )}
    </div>
  )
}

export const ElementRow = memo(function ElementRow({ id, isPicked }: { id: string; isPicked: boolean }) {
  const store = useAppStore()
  const { name, icon } = useElementValue(id, element => ({ name: element.name, icon: getLayerIcon(element) }))
  // Kept in the store and not in the row, because a row that scrolls far enough out of sight is
  // removed and would lose its own state.
  const isRenamed = useAppSelector(state => getStyleGroupRenamingElement(state) === id)
  return (
    <Row
      id={id}
      name={name}
      isPicked={isPicked}
      isNested
      isTyped={isRenamed}
      icon={icon}
      field={
        isRenamed ? (
          <NameField
            name={name}
            onChange={typed => renameLayer(store, id, typed)}
            onEnd={() => store.dispatch(setStyleGroupRenameElement({ id: '' }))}
          />
        ) : (
          <CutText text={name} className={classes(rowStyles.name, isPicked && 'on-color')} />
        )
      }
      onDoubleClick={() => store.dispatch(setStyleGroupRenameElement({ id }))}
    />
  )
})

type RowProps = {
  id: string
  name: string
  isPicked: boolean
  isNested?: boolean
  /** Absent for a row that holds no others. */
  isOpen?: boolean
  /**
   * Flips the state whatever it is, so the caller has to check the direction first, as pressKey
   * does.
   */
  turn?: () => void
  icon?: LucideIcon
  field: ReactNode
  /** The name is being edited, and the row stays where it is. */
  isTyped?: boolean
  onDoubleClick?: () => void
}

/**
 * A pointer picks in two steps, pressRow on the way down and releaseRow on the way up. Dragging
 * comes from useSetDrop, but draggable is set after its props are spread, so that a name being
 * typed can turn it off and the pointer can select text.
 */
function Row(props: RowProps) {
  const { id, name, isPicked, isNested = false, isOpen, turn } = props
  const { icon: Kind, field, isTyped = false, onDoubleClick } = props
  const store = useAppStore()
  const Twist = isOpen ? ChevronDown : ChevronRight
  const pressKey = (event: KeyboardEvent) => {
    const isPick = event.key === ' ' || event.key === 'Enter'
    // The left arrow only closes an open row and the right arrow only opens a closed one. On an
    // element row neither does anything.
    const isTurn = isOpen !== undefined && event.key === (isOpen ? 'ArrowLeft' : 'ArrowRight')
    // Keys typed in the name field bubble up to the row. Without the check of the target, a space
    // in a name would pick the row and never reach the text.
    if (event.target !== event.currentTarget || !(isPick || isTurn)) {
      return
    }
    // Space and the arrow keys would otherwise scroll the list as well.
    event.preventDefault()
    if (isTurn) {
      turn?.()
    } else {
      // A key press stands for a whole click, so both steps run at once, in the order of the
      // pointer.
      pressRow(store, id, event)
      releaseRow(store, id, event)
    }
  }
  return (
    <div
      role="treeitem"
      aria-label={name}
      aria-level={isNested ? 2 : 1}
      aria-selected={isPicked}
      aria-expanded={isOpen}
      tabIndex={-1}
      data-keeps-focus
      className={classes(rowStyles.row, rowStyles.target, styles.row, isNested && styles.nested)}
      onPointerDown={event => {
        // The menu is for the row that it is opened on.
        if (isWithin(event) && [0, 2].includes(event.button) && (isMainPress(event) || !isPicked)) {
          // A press for the menu leaves a row that is already picked alone, so that a selection of
          // several rows survives and the menu applies to all of them. On an unpicked row it picks
          // first.
          pressRow(store, id, event)
        }
      }}
      onPointerUp={event => isWithin(event) && isMainPress(event) && releaseRow(store, id, event)}
      onKeyDown={pressKey}
      onDoubleClick={onDoubleClick}
      {...useSetDrop(id, isPicked)}
      draggable={!isTyped}
    >
      <span className={rowStyles.twist}>
        {isOpen !== undefined && (
          <button
            type="button"
            tabIndex={-1}
            aria-label={isOpen ? 'Collapse' : 'Expand'}
            className={styles.twist}
            onClick={turn}
          >
            <Twist className="icon s12" />
          </button>
        )}
      </span>
      {Kind && <Kind className={classes('icon s14', rowStyles.kind, isPicked && 'on-color')} />}
      {field}
    </div>
  )
}
