/*
 * Builds the UserConfigurations node from the style groups of the context and the scene. The scene
 * must be written before, because the style lists in it decide which sets and styles the wearer is
 * offered. Style sets become lists with icons, and the other entry becomes a choice of colours.
 * Making an icon also registers it in the context, so this step changes the context as well as
 * returning a node.
 */
import type { StyleGroupInfo, StyleOption, ThemeColorInfo } from '../../share/types/styleGroup'
import { getFileName } from '../../share/util/fileTypes'
import { getOwn } from '../../share/util/objects'
import {
  STYLE_OPTION_STRING_RESOURCE_ID,
  STYLE_SET_STRING_RESOURCE_ID,
  THEME_COLOR_STRING_RESOURCE_ID,
} from '../data/texts/systemTexts'
import { isStyleGroupInfo } from '../model/styles/styleGroups'
import type { ConversionContext } from './context'
import { rgbaToArgb } from './parts/partAttributes'
import { addReferencedResource, getStylePreviews, pathToResourceId } from './resources'
import type { Attributes } from './vocabulary'
import { createElement, getChildren, getDescendants, type XmlElement } from './xml'

/**
 * Sets the icon apart from the picture it is made from: a.png becomes style_a.png.
 */
const ICON_PREFIX = 'style_'
/** Pixels of an icon's longer side. */
const MAX_ICON_SIZE = 256

/** The wearer's choices: a look for each style set, and the theme colours. */
export function createUserConfigurations(context: ConversionContext, scene: XmlElement): XmlElement {
  const configurations = createElement('UserConfigurations')
  const lists = getDescendants(scene, 'ListConfiguration')
  // The configurations follow the order of the groups. A style set with no written style is left
  // out, and so are theme colours with fewer than two sets, which leave nothing to choose.
  for (const entry of context.styleGroups) {
    if (isStyleGroupInfo(entry)) {
      const styles = findWrittenStyles(lists, entry.id)
      if (styles.length > 0) {
        configurations.appendChild(createStyleConfiguration(context, entry, styles))
      }
    } else if (context.themeColors.length > 1) {
      configurations.appendChild(createThemeColorConfiguration(context, entry))
    }
  }
  return configurations
}

/** The numbers of the styles that at least one layer of the set has in the scene. The others would change nothing. */
function findWrittenStyles(lists: readonly XmlElement[], setId: string): number[] {
  // Several layers can carry a list for the same set, so the options of all of them are joined.
  const options = lists.filter(list => list.getAttribute('id') === setId).flatMap(getChildren)
  const styles = options.map(option => Number(option.getAttribute('id')))
  // Lists with 2, 10 and 0, 2 give 0, 2, 10. The comparison is numeric because the default sort
  // goes by text and would put 10 before 2.
  return [...new Set(styles)].sort((a, b) => a - b)
}

/** Each style is shown by the designer's own picture, or else by the captured one. */
function createStyleConfiguration(
  context: ConversionContext,
  { id, stringResId, styleOptions }: StyleGroupInfo,
  styles: readonly number[],
): XmlElement {
  const previews = getStylePreviews(context, id)
  const options = styles.map(style => {
    const option = styleOptions[style]
    // The style's number is its index in both the options and the captured previews. An empty path
    // also falls through to the captured picture.
    const icon = createIcon(context, option?.stylePreviews?.path || previews[style])
    return createElement('ListOption', { id: style, ...getOptionName(option), icon })
  })
  // The default is the lowest style that the scene has, which need not be 0, and the set borrows
  // that style's icon. The caller passes at least one style, so there is a first.
  const list = createElement('ListConfiguration', {
    id,
    ...getDisplayName(stringResId),
    defaultValue: styles[0],
    icon: options[0]?.getAttribute('icon'),
  })
  for (const option of options) {
    list.appendChild(option)
  }
  return list
}

function createThemeColorConfiguration(
  context: ConversionContext,
  { stringResId, styleOptions }: ThemeColorInfo,
): XmlElement {
  const attributes = { id: 'themeColor', defaultValue: 0, ...getDisplayName(stringResId) }
  const configuration = createElement('ColorConfiguration', attributes)
  // A colour set's position serves as its id and finds its name among the options. The default of
  // 0 is therefore the first set.
  for (const [id, set] of context.themeColors.entries()) {
    const colors = set.map(rgbaToArgb).join(' ')
    configuration.appendChild(createElement('ColorOption', { id, colors, ...getOptionName(styleOptions[id]) }))
  }
  return configuration
}

/** The host makes the icon before the build. */
function createIcon(context: ConversionContext, path: string | undefined): string {
  const src = getFileName(path)
  const icon = ICON_PREFIX + src
  // The source name and size limit recorded here tell what to make the icon from. The reference
  // goes by the icon's file name, while the XML gets the resource id made from it.
  context.styleIcons.set(icon, { src, maxSize: MAX_ICON_SIZE })
  addReferencedResource(context, 'image', icon)
  return pathToResourceId(icon)
}

/**
 * An option without a text gets no name attributes at all, rather than empty ones.
 */
const getOptionName = (option?: StyleOption): Attributes =>
  option?.stringResId ? getDisplayName(option.stringResId) : {}

const getDisplayName = (textId: string): Attributes => {
  const name = convertToDeviceResourceId(textId)
  return { displayName: name, screenReaderText: name }
}

/** The names under which a watch face has the application's own texts. */
const DEVICE_NAMES: Readonly<Record<string, string>> = {
  [STYLE_SET_STRING_RESOURCE_ID]: 'ith_style_display_name',
  [STYLE_OPTION_STRING_RESOURCE_ID]: 'ith_option_display_name',
  [THEME_COLOR_STRING_RESOURCE_ID]: 'color_selector_display_name',
}

/**
 * The three ids in the table get their device names; any other id passes through unchanged.
 */
const convertToDeviceResourceId = (textId: string): string => getOwn(DEVICE_NAMES, textId) ?? textId
