/*
 * Lists the complication types of an editable slot in their order of preference, each with a box
 * that switches it on or off. Dragging or the keys move a row, and only the two indexes are sent
 * to the store. Switching a type off asks first whether that is allowed and which type should be
 * shown afterwards. The list keeps no order of its own: what it draws comes from the slot, so a
 * refused change leaves it as it was.
 */
import { ChevronsUpDown } from 'lucide-react'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { CheckBoxWithValue } from '../../controls/CheckBox'
import { classes } from '../../controls/classes'
import { Hint } from '../../controls/Hint'
import { SpokenText } from '../../controls/SpokenText'
import { ComplicationTypeOptions } from '../../model/complications/complicationTypes'
import { getDeactivation } from '../../model/complications/slotOptions'
import {
  changeComplicationSlotActivatedType,
  changeComplicationSlotSelectedType,
  changeComplicationSlotSupportedTypesOrder,
} from '../../store/watchface/slots'
import { useUndoable } from '../rows/useEdit'
import { useRowDrag } from '../rows/useRowDrag'
import styles from './complications.module.css'
import type { SlotSettings } from './useSlot'

/** The kinds of data that an editable slot takes, the preferred one first. */
export function SupportedTypes({ slot }: { slot: SlotSettings }) {
  const change = useUndoable()
  const rows = useRowDrag((originalIndex, targetIndex) =>
    change(() => [changeComplicationSlotSupportedTypesOrder({ originalIndex, targetIndex })]),
  )
  const { complicationTypeOrder: order, complicationTypes } = slot
  const activate = (type: ComplicationType, activated: boolean) => {
    // Switching on needs no question, so the empty object means allowed with nothing else to
    // select. For switching off, an empty answer means that the type has to stay, and then no
    // action is sent.
    const deactivation = activated ? {} : getDeactivation(slot, type, slot.shownType)
    if (deactivation) {
      // Both actions go out as one change. If long text is switched off and next is short text,
      // short text is selected first and long text goes off after that, so the type on show is not
      // one that has just been switched off.
      change(() => [
        ...(deactivation.next ? [showType(deactivation.next)] : []),
        changeComplicationSlotActivatedType({ type, activated }),
      ])
    }
  }
  return (
    <div>
      <h4 className={styles.heading}>
        Supported Types
        <Hint text={TOOL_TIP_MESSAGE} />
      </h4>
      <ol
        {...rows.list}
        aria-label="Supported Types"
        className={classes(styles.types, order.length > 1 && styles.several)}
      >
        {order.map((type, index) => {
          // The class is taken out of the row's props to be joined with the one for the type;
          // spread along with the rest, it would be overwritten by the className that follows.
          const { className, ...row } = rows.getRow(index)
          return (
            <li key={type} {...row} className={classes(styles.type, className)}>
              {order.length > 1 && <b>{index + 1}</b>}
              <CheckBoxWithValue
                title={ComplicationTypeOptions[type]?.label ?? ''}
                values={[complicationTypes[type]?.activated ?? false]}
                onChange={isOn => activate(type, isOn)}
              />
              <span className="spacer" />
              <ChevronsUpDown className="icon s14" />
            </li>
          )
        })}
      </ol>
      <SpokenText>{rows.spoken}</SpokenText>
    </div>
  )
}

/**
 * The action that puts a type on show. Layouts sends it too, ahead of each change of a layout.
 */
export const showType = (type: ComplicationType) =>
  changeComplicationSlotSelectedType({
    category: 'complicationSlotPreview',
    propName: 'selectedComplicationType',
    propValue: type,
  })

const TOOL_TIP_MESSAGE = [
  'The supported type at the top of the list will be used as default type.',
  "If a complication provider doesn't support default type, the next type in the list will be used instead.",
].join('\n')
