import { convertOpacity } from '../../../share/util/colors'
import { getCommonValue } from '../../../share/util/lists'
import { Titled } from '../../controls/fields/Titled'
import { featureFlags } from '../../model/featureFlags'
import { TextEffectOptions } from '../../model/texts/textEffects'
import { createListSelector } from '../../store/createDocumentSelector'
import { useAppStore, useStateValue } from '../../store/hooks'
import { getSelectedIds } from '../../store/select/selection'
import { getTextEffectValues } from '../../store/select/textValues'
import { setTextEffectAlphaProperty, setTextEffectProperty } from '../../store/watchface/texts'
import { ColorPicker } from '../colors/ColorPicker'
import { type EffectLength, effectEdits, effectTypeEdit } from '../edits/text'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'

/** A shadow, an outline or a glow around the letters. */
export function Effect() {
  const common = useStateValue(state => getCommonValue(effectTypeEdit.getValues(state)))
  return (
    featureFlags.TEXT_EFFECT && (
      <>
        <SelectRow edit={effectTypeEdit} title="Effect" options={TextEffectOptions} />
        {common && common !== 'none' && (
          <>
            <EffectColor />
            {common === 'shadow' && (
              <Titled title="Offset">
                <div className={rows.two}>
                  <Length name="dx" label="Offset X" symbol="X" />
                  <Length name="dy" label="Offset Y" symbol="Y" />
                </div>
              </Titled>
            )}
            <div className={rows.two}>
              {common === 'outline' ? <Length name="width" title="Width" /> : <Length name="radius" title="Radius" />}
            </div>
          </>
        )}
      </>
    )
  )
}

type LengthProps = { name: EffectLength; title?: string; label?: string; symbol?: string }
const Length = ({ name, ...field }: LengthProps) => <NumberRow edit={effectEdits[name]} {...field} />

function EffectColor() {
  const { dispatch, getState } = useAppStore()
  const place = { category: 'textAppearance', propName: 'effect', type: 'color' } as const
  return (
    <ColorPicker
      selector={getEffectColors}
      opacitySelector={getEffectOpacities}
      showApplyTheme={false}
      onChangeColor={propValue => {
        for (const id of getSelectedIds(getState())) {
          dispatch(setTextEffectProperty({ ...place, id, propValue }))
        }
      }}
      onChangeAlpha={propValue => {
        for (const id of getSelectedIds(getState())) {
          dispatch(setTextEffectAlphaProperty({ ...place, id, propValue }))
        }
      }}
    />
  )
}

const getEffectColors = createListSelector([getTextEffectValues], effects => effects.map(({ color }) => color))
const getEffectOpacities = createListSelector([getEffectColors], colors => colors.map(({ a }) => convertOpacity(a)))
