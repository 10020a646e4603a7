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
import { createElement, type XmlElement } from './xml'

const ICON_PREFIX = 'style_'
/** Pixels of an icon's longer side. */
const MAX_ICON_SIZE = 256

/** The wearer's choices: a look for each style set, and the theme colours. */
export function createUserConfigurations(context: ConversionContext): XmlElement {
  const configurations = createElement('UserConfigurations')
  for (const entry of context.styleGroups) {
    const previews = getStylePreviews(context, entry.id)
    if (isStyleGroupInfo(entry) ? previews.length > 0 : context.themeColors.length > 1) {
      configurations.appendChild(
        isStyleGroupInfo(entry)
          ? createStyleConfiguration(context, entry, previews)
          : createThemeColorConfiguration(context, entry),
      )
    }
  }
  return configurations
}

/** Each style is shown by the designer's own picture, or else by the captured one. */
function createStyleConfiguration(
  context: ConversionContext,
  { id, stringResId, styleOptions }: StyleGroupInfo,
  previews: readonly string[],
): XmlElement {
  const icons = previews.map((preview, index) =>
    createIcon(context, styleOptions[index]?.stylePreviews?.path || preview),
  )
  const list = createElement('ListConfiguration', {
    id,
    ...getDisplayName(stringResId),
    defaultValue: 0,
    icon: icons[0],
  })
  for (const [index, icon] of icons.entries()) {
    list.appendChild(createElement('ListOption', { id: index, ...getOptionName(styleOptions[index]), icon }))
  }
  return list
}

function createThemeColorConfiguration(
  context: ConversionContext,
  { stringResId, styleOptions }: ThemeColorInfo,
): XmlElement {
  const attributes = { id: 'themeColor', defaultValue: 0, ...getDisplayName(stringResId) }
  const configuration = createElement('ColorConfiguration', attributes)
  for (const [id, set] of context.themeColors.entries()) {
    const colors = set.map(rgbaToArgb).join(' ')
    configuration.appendChild(createElement('ColorOption', { id, colors, ...getOptionName(styleOptions[id]) }))
  }
  return configuration
}

/** The host makes the icon before the build. */
function createIcon(context: ConversionContext, path: string): string {
  const src = getFileName(path)
  const icon = ICON_PREFIX + src
  context.styleIcons.set(icon, { src, maxSize: MAX_ICON_SIZE })
  addReferencedResource(context, 'image', icon)
  return pathToResourceId(icon)
}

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

const convertToDeviceResourceId = (textId: string): string => getOwn(DEVICE_NAMES, textId) ?? textId
