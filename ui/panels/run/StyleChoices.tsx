import { useId } from 'react'
import { colorToHex } from '../../../share/util/colors'
import { chooseStyleOption } from '../../command/styleSetCommands'
import { CollapseComponent } from '../../controls/CollapseComponent'
import { Swatch } from '../../controls/colors/Swatch'
import { SelectListWithValue } from '../../controls/list/SelectList'
import { Radio } from '../../controls/Radio'
import { isStyleGroupInfo, THEME_COLOR_ID } from '../../model/styles/styleGroups'
import { useAppSelector, useAppStore, useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getStyleGroupName, getStyleOptionName } from '../../store/select/styleGroupNames'
import {
  getSelectedStyleItemIndex,
  getStyleGroupInfoByGroupId,
  getStyleGroupItemMaxCount,
} from '../../store/select/styleGroups'
import { getValidStyleGroups, hasStyles } from '../../store/select/styles'
import { getDefaultThemeColorIndex, getThemeColorList } from '../../store/select/themeColors'
import styles from './WatchData.module.css'

/** The choices of the wearer: a look for each style set. */
export function StyleChoices() {
  const entries = useAppSelector(getValidStyleGroups)
  return (
    <CollapseComponent title="style" isReached enabled={useAppSelector(hasStyles)}>
      {entries.filter(isStyleGroupInfo).map(({ id }) => (
        <StyleItem key={id} id={id} />
      ))}
    </CollapseComponent>
  )
}

function StyleItem({ id }: { id: string }) {
  const store = useAppStore()
  const title = useAppSelector(state => getStyleGroupName(state, id))
  const names = useStateValue(state => getOptionNames(state, id))
  const chosen = useAppSelector(state => getSelectedStyleItemIndex(state, id))
  return (
    names.length > 0 && (
      <SelectListWithValue
        title={title}
        values={chosen < names.length ? [String(chosen)] : []}
        options={names.map((label, index) => ({ label, value: String(index) }))}
        onChange={index => chooseStyleOption(store, id, Number(index))}
      />
    )
  )
}

function getOptionNames(state: RootState, id: string): string[] {
  const { styleOptions = [] } = getStyleGroupInfoByGroupId(state, id) ?? {}
  return styleOptions
    .slice(0, getStyleGroupItemMaxCount(state, id))
    .map((_, index) => getStyleOptionName(state, id, index))
}

/** The set of theme colours in which the face is shown. The watch begins with the first. */
export function ThemeColorChoices() {
  const store = useAppStore()
  const name = useId()
  const sets = useAppSelector(getThemeColorList)
  const chosen = String(useAppSelector(getDefaultThemeColorIndex))
  const choose = (index: string) => chooseStyleOption(store, THEME_COLOR_ID, Number(index))
  return (
    <CollapseComponent title="theme color" enabled={sets.length > 0}>
      {sets.map(({ colors }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a set has nothing but its place
        <div key={index} className={styles.choices}>
          <Radio
            name={name}
            label={`Theme color ${index + 1}`}
            value={String(index)}
            chosen={chosen}
            onChange={choose}
          />
          {colors.map((color, place) => (
            <Swatch
              // biome-ignore lint/suspicious/noArrayIndexKey: the same colour may come twice
              key={place}
              size="chip"
              label={colorToHex(color)}
              color={colorToHex(color)}
              onClick={() => choose(String(index))}
            />
          ))}
        </div>
      ))}
    </CollapseComponent>
  )
}
