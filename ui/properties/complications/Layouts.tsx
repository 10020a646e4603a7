/*
 * Draws the layouts of one complication type as a group of picture radios, with a menu that brings
 * removed ones back. The layouts fall into two lists by their activated flag: one becomes the
 * tiles, the other the menu. Choosing a tile and picking from the menu run the same function, and
 * removal is its counterpart. Each sends the type first and the layout second as a single change,
 * after which the new slot comes back through the props.
 */
import { Plus, X } from 'lucide-react'
import { useId } from 'react'
import type { ComplicationTypeInfo } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { IconButton } from '../../controls/Button'
import { CustomMenu } from '../../controls/menu/CustomMenu'
import { Radio } from '../../controls/Radio'
import { Tooltip } from '../../controls/Tooltip'
import { ComplicationTypeOptions } from '../../model/complications/complicationTypes'
import { getComplicationLayoutPreview } from '../../model/complications/layoutPreviews'
import { getLendingType } from '../../store/select/complicationSlots'
import { changeComplicationSlotLayout, deleteComplicationSlotLayout } from '../../store/watchface/slots'
import { useUndoable } from '../rows/useEdit'
import styles from './complications.module.css'
import { LayoutPicture } from './LayoutPicture'
import { showType } from './SupportedTypes'
import type { SlotSettings } from './useSlot'

type LayoutsProps = {
  slot: SlotSettings
  type: ComplicationType
  /** The type that has the layouts. */
  info: Pick<ComplicationTypeInfo, 'layouts' | 'currentLayout'>
  /**
   * The types that share these layouts. Their labels are joined with commas to make the heading
   * and the name of the group.
   */
  titles: readonly ComplicationType[]
}

/** The layouts that the slot offers for a type. Those that were removed wait in a list. */
export function Layouts({ slot, type, info, titles }: LayoutsProps) {
  const change = useUndoable()
  // Several of these groups can stand in one panel, so each needs a radio name of its own.
  const name = useId()
  const { complicationSlotType: shape, complicationSlotPosition: position, shownType } = slot
  // Pictures and labels are looked up under the type that owns the layouts, while the actions
  // below use the type from the props.
  const source = getLendingType(shape, type) ?? type
  // A layout without elements gets neither a tile nor a menu entry. Take a with two elements and
  // activated, b with one and not activated, and c with none: active is [a], removed is [b], and c
  // is in neither.
  const withParts = Object.keys(info.layouts).filter(layout => info.layouts[layout]?.elements.length)
  // A tile has its delete button only while this list is longer than one, so the last layout
  // cannot be removed here.
  const active = withParts.filter(layout => info.layouts[layout]?.activated)
  const removed = withParts.filter(layout => !info.layouts[layout]?.activated)
  // Only the group of the type on show marks a tile. The others leave it undefined, as their
  // current layout is not the one on the canvas.
  const shown = source === shownType ? info.currentLayout : undefined

  // The layout action names no type, so the type has to be selected before it. In the other order
  // the layout would meet whichever type was selected earlier.
  const show = (layout: string) =>
    change(() => [showType(type), changeComplicationSlotLayout({ ...LAYOUT, propValue: layout })])
  const remove = (layout: string) =>
    change(() => [showType(type), deleteComplicationSlotLayout({ ...LAYOUT, propValue: layout })])
  const title = titles.map(candidate => ComplicationTypeOptions[candidate]?.label).join(', ')
  return (
    <div role="radiogroup" aria-label={title}>
      <h4 className={styles.heading}>
        {title}
        {removed.length > 0 && (
          <CustomMenu
            align="end"
            button={
              <IconButton label="Add Layout" size="mini">
                <Plus className="icon" />
              </IconButton>
            }
            menuInfos={removed.map(layout => ({
              name: getComplicationLayoutPreview(shape, source, layout).label,
              run: () => show(layout),
            }))}
          />
        )}
      </h4>
      <div className={styles.tiles}>
        {active.map(layout => {
          // The position goes along here because a picture is drawn; the menu above needs the
          // label alone.
          const { label, preview } = getComplicationLayoutPreview(shape, source, layout, position)
          return (
            <div key={layout} className={styles.tile}>
              <Tooltip title={label}>
                <div>
                  <Radio
                    name={name}
                    value={layout}
                    chosen={shown}
                    label={label}
                    className={styles.choice}
                    onChange={show}
                  >
                    {preview && <LayoutPicture picture={preview} />}
                  </Radio>
                </div>
              </Tooltip>
              {active.length > 1 && (
                <IconButton label="Delete" aria-description={label} size="mini" onClick={() => remove(layout)}>
                  <X className="icon s12" />
                </IconButton>
              )}
            </div>
          )
        })}
      </div>
    </div>
  )
}

/**
 * What both layout actions have in common. The constant type keeps the two strings as literals
 * when they are spread.
 */
const LAYOUT = { category: 'complicationSlotPreview', propName: 'layout' } as const
