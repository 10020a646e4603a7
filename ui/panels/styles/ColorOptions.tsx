/*
 * Draws the combined theme colours as a grid of buttons. A set's place in the list is its
 * identity: the key, the pressed state, the name and the command all use it. The choice itself is
 * read from the store, and a click hands the new place to the command that style sets use too.
 */
import { useId } from 'react'
import type { RgbaColor } from '../../../share/types/color'
import { colorToHex } from '../../../share/util/colors'
import { chooseStyleOption } from '../../command/styleSetCommands'
import { THEME_COLOR_ID } from '../../model/styles/styleGroups'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getCombinedThemeColorList, getDefaultThemeColorIndex } from '../../store/select/themeColors'
import { OptionGrid, OptionName } from './OptionGrid'
import styles from './OptionGrid.module.css'

/** The sets of theme colours, each as a disc with its colours. */
export function ColorOptions() {
  const store = useAppStore()
  const list = useAppSelector(getCombinedThemeColorList)
  // Without a default index the first set counts as chosen, as it does in OptionNames.
  const chosen = useAppSelector(getDefaultThemeColorIndex) ?? 0
  return (
    <OptionGrid chosen={chosen}>
      {list.map(({ colors }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a set is known by its place
        <li key={index}>
          <button
            type="button"
            aria-pressed={index === chosen}
            className={styles.option}
            onClick={() => chooseStyleOption(store, THEME_COLOR_ID, index)}
          >
            <Chip colors={colors} isChosen={index === chosen} />
            <OptionName id={THEME_COLOR_ID} index={index} />
          </button>
        </li>
      ))}
    </OptionGrid>
  )
}

/**
 * Measured in units of the view box, which is 104 wide. Three stripes cover 0 to 36, 35 to 69 and
 * 68 to 104, so neighbours share one unit.
 */
type Stripe = readonly [x: number, width: number]
/** The stripes for one, two and three colours. Neighbours overlap, or the ground would shine through. */
const STRIPES: readonly (readonly Stripe[])[] = [
  [[0, 104]],
  [
    [0, 52],
    [51, 52],
  ],
  [
    [0, 36],
    [35, 34],
    [68, 36],
  ],
]

function Chip({ colors, isChosen }: { colors: readonly RgbaColor[]; isChosen: boolean }) {
  // A clip path is looked up by id in the whole page, so each chip needs an id of its own.
  const disc = useId()
  // Two colours take the second row of the table. For none, or for more than three, there is no
  // row, and only the circles are drawn.
  const stripes = STRIPES[colors.length - 1] ?? []
  return (
    <svg className={styles.chip} viewBox="0 0 104 104" aria-hidden="true">
      <clipPath id={disc}>
        <circle cx="52" cy="53" r="48" />
      </clipPath>
      <g clipPath={`url(#${disc})`}>
        {stripes.map(([x, width], index) => (
          <rect key={x} x={x} width={width} height="104" fill={colorToHex(colors[index] as RgbaColor)} />
        ))}
      </g>
      <circle className={styles.rim} cx="52" cy="53" r="48" />
      {isChosen && <circle className={styles.ring} cx="52" cy="53" r="50" />}
    </svg>
  )
}
