import { isRecord } from '../../share/util/objects'
import { isPage, pageLog } from '../data/pageLog'

/** The table of switches with their defaults. Raise the version to bring changed defaults to the users. */
export const featureListWithDefaultValue = Object.freeze({
  RUNE_VERSION: 1.1,
  PROPERTY_SCALE: false,
  TEXT_EFFECT: false,
  SNAP_TO_GRID: false,
  SNAP_TO_OBJECT: false,
  PRINT_XML: false,
  LINK_TUTORIAL: false,
  COLOR_ADJUSTMENT: true,
  MOVEMENT_EFFECT: false,
  RUN_ON_DEVICE_OPR_CHECK: true,
  LIMIT_COMPLICATION_NUMBER: true,
  SECOND_PARTY: false,
  LETTER_SPACING: false,
  DRAW_ARC: false,
  ENABLE_PROPERTY_OF_EDGE_COMPLICATION: false,
})
export type FeatureFlags = { -readonly [Name in keyof typeof featureListWithDefaultValue]: number | boolean }
export type FeatureName = keyof FeatureFlags

export const LOCAL_STORAGE_KEY = 'orFeatureFlag'
export const QUERY_PARAM_KEY = 'ff'
export const featureList = Object.keys(featureListWithDefaultValue) as FeatureName[]

/** Values that this build fixes, whatever is stored or asked for. */
const fixedByBuild: Partial<Record<FeatureName, string>> = { SECOND_PARTY: 'false', LETTER_SPACING: 'false' }

const requestedFeatures = isPage ? (new URLSearchParams(window.location.search).get(QUERY_PARAM_KEY) ?? '') : ''

/** The stored switches, once their record is known to be current. */
let storedFlags: Partial<FeatureFlags> | undefined

/** Stores the defaults where there is no record or one of an older table. */
export function initializeFeatureFlags(): void {
  if (storedFlags) {
    return
  }
  pageLog.log('initializeFeatureFlags is called')
  const stored = parseFlags(readStoredText())
  if (stored && Number(stored.RUNE_VERSION) >= featureListWithDefaultValue.RUNE_VERSION) {
    storedFlags = stored
    return
  }
  storedFlags = { ...featureListWithDefaultValue }
  if (isPage) {
    window.localStorage.setItem(LOCAL_STORAGE_KEY, JSON.stringify(storedFlags))
  }
  if (stored) {
    pageLog.log('rune is updated to version:', featureListWithDefaultValue.RUNE_VERSION)
  } else {
    pageLog.log('local storage is initialized')
  }
}

export function getFlagsFromLocalStorage(): Partial<FeatureFlags> {
  const text = readStoredText()
  if (!text) {
    pageLog.log('lStorage is NULL')
  }
  return parseFlags(text) ?? {}
}

/** A switch's value: the build's own, or else that of the page's address, or else the stored one. */
export function getFlagState(name: string): number | boolean {
  initializeFeatureFlags()
  if (!isFeatureName(name)) {
    console.error('Please check featureMap')
    return false
  }
  const fixed = fixedByBuild[name]
  if (fixed) {
    pageLog.log(`${name} is fixed by the build: ${fixed}`)
    return fixed === 'true'
  }
  return requestedFeatures.includes(name) || storedFlags?.[name] || false
}

const isFeatureName = (name: string): name is FeatureName => Object.hasOwn(featureListWithDefaultValue, name)
const readStoredText = () => (isPage ? window.localStorage.getItem(LOCAL_STORAGE_KEY) : null)

/** The switches of a stored text; nothing where it is missing or holds no record. */
function parseFlags(text: string | null): Partial<FeatureFlags> | undefined {
  try {
    const flags: unknown = JSON.parse(text || 'null')
    return isRecord(flags) ? flags : undefined
  } catch {
    return undefined
  }
}

/** The switches of this run. A changed record takes effect at the next start. */
export const featureFlags = Object.freeze(
  Object.fromEntries(featureList.map(name => [name, getFlagState(name)])),
) as Readonly<FeatureFlags>
