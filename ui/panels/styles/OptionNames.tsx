/*
 * Lists the options of one entry in a popover beside its row, for choosing and for naming. The id
 * leads to the entry in the store, and the selectors give the number of options and the chosen
 * one. A click on an option goes to chooseStyleOption, while a change in its text field goes to
 * nameStyles with the same index. Whoever renders the popover keeps the open state and ends it
 * through onClose.
 */
import { chooseStyleOption, nameStyles } from '../../command/styleSetCommands'
import { CutText } from '../../controls/CutText'
import { classes } from '../../controls/classes'
import { PopoverFrame } from '../../controls/PopoverFrame'
import { LocalizationTextField } from '../../controls/textIds/LocalizationTextField'
import { STYLE_OPTION_STRING_RESOURCE_ID } from '../../data/texts/systemTexts'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { useAppSelector, useAppStore } from '../../store/hooks'
import {
  getSelectedStyleItemIndex,
  getStyleGroupInfoByGroupId,
  getStyleGroupItemMaxCount,
} from '../../store/select/styleGroups'
import { getCombinedThemeColorList, getDefaultThemeColorIndex } from '../../store/select/themeColors'
import styles from './OptionNames.module.css'
import { isWithin } from './pickRow'

type OptionNamesProps = {
  id: string
  /**
   * The element that the popover is placed against, on its right side. EntryName passes the whole
   * row, not just the button.
   */
  anchor: HTMLElement | null
  /** The button that has opened the names, and closes them. */
  toggle: HTMLElement
  title: string
  onClose: () => void
}

/** The options of an entry, to be chosen and to be named by the designer's texts. */
export function OptionNames({ id, anchor, toggle, title, onClose }: OptionNamesProps) {
  const store = useAppStore()
  const entry = useAppSelector(state => getStyleGroupInfoByGroupId(state, id))
  // Theme colours are an entry as well, but not a set. Their count and choice come from the theme
  // colour selectors, while their names are still read from styleOptions.
  const isSet = isStyleGroupInfo(entry)
  // An upper limit for the names drawn: with five stored options and a count of three, the last
  // two are left out.
  const count = useAppSelector(state =>
    isSet ? getStyleGroupItemMaxCount(state, id) : getCombinedThemeColorList(state).length,
  )
  const chosen = useAppSelector(state =>
    isSet ? getSelectedStyleItemIndex(state, id) : (getDefaultThemeColorIndex(state) ?? 0),
  )
  return (
    <PopoverFrame
      anchor={anchor}
      toggle={toggle}
      side="right"
      align="start"
      sideOffset={0}
      initialFocus={false}
      className={styles.popover}
      onClose={onClose}
    >
      <div role="listbox" aria-label={title} tabIndex={-1} onContextMenu={event => event.preventDefault()}>
        <CutText text={title} className={styles.title} />
        {entry?.styleOptions.slice(0, count).map(({ stringResId }, index) => (
          // biome-ignore lint/a11y/useKeyWithClickEvents: the options beside it can be reached with keys
          <div
            // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place
            key={index}
            role="option"
            tabIndex={-1}
            aria-selected={index === chosen}
            className={classes(styles.option, index === chosen && 'on-color')}
            onClick={event => {
              // The text field lies inside the option, so clicks on its buttons arrive here too,
              // and they must not choose the option. Using closest also covers a click on an icon
              // inside a button.
              if (isWithin(event) && !(event.target as Element).closest('button')) {
                chooseStyleOption(store, id, index)
              }
            }}
          >
            <LocalizationTextField
              textId={stringResId}
              isSelected={index === chosen}
              resettable
              resetValue={STYLE_OPTION_STRING_RESOURCE_ID}
              onChange={textId => nameStyles(store, id, textId, index)}
            />
          </div>
        ))}
      </div>
    </PopoverFrame>
  )
}
