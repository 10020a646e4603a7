/*
 * Draws the settings of the selected slot, in one of two forms that hang on its isFixed flag. The
 * radio pair on top writes that flag, and the store then brings the other form up. An editable
 * slot gets its list of types, a default provider and a group of layouts for each type that is
 * shown; a fixed one gets a provider, a single type and the layouts of that type. The option lists
 * are worked out from the slot on each render, so they follow what was chosen before.
 */
import { useId } from 'react'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { Hint } from '../../controls/Hint'
import { Radio } from '../../controls/Radio'
import {
  ComplicationDefaultProviderOptions,
  type ComplicationProvider,
} from '../../model/complications/complicationProviders'
import { ComplicationTypeOptions } from '../../model/complications/complicationTypes'
import {
  getDefaultProviders,
  getFixedProviders,
  getFixedTypes,
  getTypeOfProvider,
} from '../../model/complications/slotOptions'
import {
  getComplicationSlotDefaultProviderValues,
  getComplicationSlotFixedProviderValues,
  getComplicationSlotFixedTypeValues,
  getComplicationSlotIsFixedProviderValues,
  getLendingType,
  getShownComplicationTypes,
  getSupportedTypeTitle,
} from '../../store/select/complicationSlots'
import { changeComplicationSlotFixedType } from '../../store/watchface/slots'
import { type Edit, editProperty } from '../edits/edit'
import { SelectRow } from '../rows/SelectRow'
import { useEdit } from '../rows/useEdit'
import styles from './complications.module.css'
import { Layouts } from './Layouts'
import { SupportedTypes } from './SupportedTypes'
import { type SlotSettings, useSlot } from './useSlot'

/**
 * These edits live outside the components, so their selectors stay the same objects from one
 * render to the next.
 */
const isFixedEdit = editProperty('complicationSlotPreview', 'isFixed', getComplicationSlotIsFixedProviderValues)
const defaultProviderEdit = editProperty(
  'complicationSlotPreview',
  'defaultProvider',
  getComplicationSlotDefaultProviderValues,
)
const fixedProviderEdit = editProperty(
  'complicationSlotPreview',
  'fixedProvider',
  getComplicationSlotFixedProviderValues,
)
const fixedTypeEdit: Edit<ComplicationType> = {
  getValues: getComplicationSlotFixedTypeValues,
  // The action holds the type alone and names no slot, unlike the edits of parts, which carry an
  // id.
  change: type => [changeComplicationSlotFixedType({ type })],
}

/** The data that a slot can show, and how far the wearer may change it. */
export function ComplicationSlotPreview() {
  const slot = useSlot()
  return (
    slot && (
      <>
        <FixedProvider />
        {slot.isFixed ? <FixedSlot slot={slot} /> : <EditableSlot slot={slot} />}
      </>
    )
  )
}

function FixedProvider() {
  // Only the first value decides which radio is chosen. An empty list reads as undefined and
  // therefore as editable.
  const { values, onChange } = useEdit(isFixedEdit)
  const kind = {
    name: useId(),
    chosen: values[0] ? 'fixed' : 'editable',
    // The radios deal in strings and the property in booleans: 'fixed' is written as true and
    // 'editable' as false.
    onChange: (value: string) => onChange(value === 'fixed'),
  }
  return (
    <div role="radiogroup" aria-label="Type" className={styles.kind}>
      <span>Type</span>
      <Hint text={TOOLTIP_MESSAGE} />
      <span className="spacer" />
      <Radio {...kind} value="editable" title="Editable" />
      <Radio {...kind} value="fixed" title="Fixed" />
    </div>
  )
}

function EditableSlot({ slot }: { slot: SlotSettings }) {
  // This can be empty for a provider, and then the output beside the row is left out.
  const shownAs = getTypeOfProvider(slot, slot.defaultProvider)
  return (
    <>
      <SupportedTypes slot={slot} />
      <div className={styles.provider}>
        <SelectRow
          edit={defaultProviderEdit}
          title="Default Provider"
          options={getDefaultProviders(slot).map(toOption)}
        />
        {shownAs && <output>{ComplicationTypeOptions[shownAs].label}</output>}
      </div>
      {getShownComplicationTypes(slot).map(info => (
        <Layouts
          key={info.name}
          slot={slot}
          type={info.name}
          info={info}
          titles={getSupportedTypeTitle(slot, info.name)}
        />
      ))}
    </>
  )
}

function FixedSlot({ slot }: { slot: SlotSettings }) {
  const { complicationSlotType: shape, fixedComplicationType: type, complicationTypes } = slot
  // A type may borrow its layouts from another one. The layouts and the type handed on are then
  // those of the lender, while the heading still names the type that was chosen. Without a lender
  // the type is its own source.
  const source = getLendingType(shape, type) ?? type
  // A slot need not have an entry for the source; the two rows stay in that case and only the
  // layouts are missing.
  const info = complicationTypes[source]
  return (
    <>
      <SelectRow edit={fixedProviderEdit} title="Default Provider" options={getFixedProviders(slot).map(toOption)} />
      <SelectRow
        edit={fixedTypeEdit}
        title="Complication Type"
        options={getFixedTypes(slot, slot.fixedProvider).map(name => ComplicationTypeOptions[name])}
      />
      {info && <Layouts slot={slot} type={source} info={info} titles={[type]} />}
    </>
  )
}

/**
 * The components above can use this and the text below because they read them when they render,
 * after the module has run to its end.
 */
const toOption = (provider: ComplicationProvider) => ComplicationDefaultProviderOptions[provider]

const TOOLTIP_MESSAGE =
  'Two types of complication are available: editable and fixed. An editable complication allows the user to change the data provider of the complication. A fixed complication does not allow the data provider to be changed.'
