/*
 * Checks the shape of a parsed project file, applies the format changes it has not had yet, and
 * fills in what today's document needs. The list of pending changes decides whether the first
 * scene and the settings are rewritten, and only that rewrite can produce a warning. Style sets
 * follow, because missing ones are made from the migrated scene, and names and texts come last. An
 * up-to-date file takes the same path without the rewrite.
 */
import { version } from '../../../package.json'
import type { Scene } from '../../../share/types/element'
import type { Background, ProjectDocument, ProjectSettings } from '../../../share/types/projectDocument'
import { type Either, left, right } from '../../../share/util/either'
import { deepClone, getOwn } from '../../../share/util/objects'
import { invalidProjectFileMsg } from '../../../share/util/projectNames'
import { getProjectFileVersion } from '../../../share/util/versions'
import { BackgroundElement } from '../../model/templates/documentTemplates'
import { getDefaultSettings, newSettings } from '../../store/setting'
import { complete } from './completeElement'
import type { MigrationReason } from './elementRules'
import { type FontFindings, getReplacement, isRetiredFont } from './fonts'
import { type FormatChange, formatChanges } from './formatChanges'
import { migrateScene } from './migrateElements'
import { separateIds } from './separateIds'
import { withNumbers } from './storedNumbers'
import type { StoredDocument, StoredSettings } from './storedRecords'
import { completeStyleSets, makeStyleSets, migrateThemeColors } from './styleSets'
import { nameApp, nameStyleSets, type ProjectPlace } from './texts'

/** Visible changes and losses, which the designer may refuse. `fonts` names the fonts that are replaced. */
export type MigrationWarning = { options: Record<MigrationReason | 'font', boolean>; fonts: string[] }
/**
 * The document is fully migrated even when a warning comes with it, so refusing means dropping
 * this result.
 */
type Migration = { document: ProjectDocument; warning?: MigrationWarning }

/**
 * Brings the document of a project file into today's form, whichever version wrote it. The file itself changes with
 * the next save, and the given records never do.
 *
 * A left side tells the designer why the file can't be opened. With a `warning` the designer decides whether to go on.
 */
export function migrateDocument(file: unknown, place: ProjectPlace): Either<Migration> {
  if (!isProject(file)) {
    return left(invalidProjectFileMsg)
  }
  const stored = separateIds(file)
  const themeColors = migrateThemeColors(stored.themeColors)
  const themeColorCount = themeColors.themeColorList.length
  const changes = getPendingChanges(stored.projectFileVersion)
  // Without pending changes and with stored sets, nothing below writes to the scene, so the new
  // document shares it with the stored record instead of paying for a clone.
  const storedSets = stored.styleGroup?.styleGroups
  // Both steps change the records that they are given.
  const ownScene = changes.length || !storedSets ? deepClone(stored.scene[0]) : stored.scene[0]
  const { scene, settings, warning } = changes.length
    ? migrateFace(ownScene, stored.settings, changes)
    : { scene: ownScene, settings: stored.settings }
  const styleGroups = storedSets ?? makeStyleSets(scene, themeColorCount)
  const styleGroup = completeStyleSets({ ...stored.styleGroup, styleGroups }, themeColorCount)

  // A file with its own string resource keeps its style set entries as they are. Otherwise the
  // sets are named here, and the texts for those names join the default texts below.
  const named = stored.stringResource
    ? { entries: styleGroup.styleGroups, texts: {} }
    : nameStyleSets(styleGroup.styleGroups)
  const { buildData, texts } = nameApp(stored.buildData, place)
  // Later spreads win, so a text stored in the file overrides a generated one with the same key.
  const defaultTexts = { ...texts.default, ...named.texts, ...stored.stringResource?.default }
  const document: ProjectDocument = {
    projectFileVersion: getProjectFileVersion(version),
    settings: completeSettings(settings),
    stringResource: { ...texts, ...stored.stringResource, default: defaultTexts },
    background: completeBackground(stored.background, changes.length > 0),
    scene: [scene, ...stored.scene.slice(1)],
    themeColors,
    buildData,
    styleGroup: { ...styleGroup, styleGroups: named.entries },
  }
  return right({ document, warning })
}

function isProject(stored: unknown): stored is StoredDocument {
  const { settings, scene } = (stored ?? {}) as Partial<StoredDocument>
  // The null test is needed because typeof null is also 'object'. An empty scene list fails at the
  // optional access.
  return typeof settings === 'object' && settings !== null && Array.isArray(scene) && Array.isArray(scene[0]?.child)
}

/** Versions compare as decimal numbers: 1.1102 is older than 1.110305. Without a readable one nothing is pending. */
function getPendingChanges(storedVersion: string | undefined): readonly FormatChange[] {
  const from = Number.parseFloat(String(storedVersion))
  const to = Number.parseFloat(getProjectFileVersion(version))
  // The lower bound is exclusive: a file at 1.1102 skips a change of version 1.1102 but gets one
  // of 1.1103, provided the app has reached it. A file newer than the app gets none.
  const changes = formatChanges.filter(change => from < change.version && change.version <= to)
  if (changes.length) {
    console.info(`project file is updated from ${from} to ${to}`)
  }
  return changes
}

/** The background of an older file has less than today's, which is no damage. */
function completeBackground(stored: StoredDocument['background'], isOlder: boolean): ProjectDocument['background'] {
  // The clone keeps later edits of the document out of the shared template.
  const grounds = stored ?? [deepClone(BackgroundElement)]
  return isOlder ? grounds.map(ground => complete(ground, BackgroundElement) as Background) : grounds
}

/** There is always a font of pictures to choose. */
function completeSettings(stored: StoredSettings): ProjectSettings {
  // A null setting counts as absent from here on. The new object also lets the next line assign
  // without touching the given record.
  const settings: StoredSettings = Object.fromEntries(Object.entries(stored).filter(([, value]) => value !== null))
  settings.customFonts = settings.customFonts?.filter(font => font?.name && font.value) ?? []
  // The stored settings are spread last, so the false applies only to a file that lacks this
  // setting.
  const whole = withNumbers(newSettings({ stepGoalSyncToDevice: false, ...settings }), getDefaultSettings())
  if (Object.keys(settings.bitmapFonts ?? {}).length) {
    return whole
  }
  // Missing or empty picture fonts are replaced together with the default one, so a stored default
  // can't name a font outside the new list.
  const { bitmapFonts, defaultBitmapFont } = getDefaultSettings()
  return { ...whole, bitmapFonts, defaultBitmapFont }
}

function migrateFace(stored: Scene, storedSettings: StoredSettings, changes: readonly FormatChange[]) {
  // A shallow copy is enough, since the code below replaces whole fields and never writes into
  // nested records.
  const settings = { ...storedSettings }
  const isNameTaken = (name: string) => getOwn(settings.bitmapFonts, name) !== undefined
  const fonts: FontFindings = { retired: new Set(), bitmapFonts: {}, isNameTaken }
  // This call fills the font findings, so everything that reads them has to come after it.
  const { scene, reasons } = migrateScene(stored, changes, fonts)

  const [firstFont] = Object.keys(fonts.bitmapFonts)
  if (firstFont) {
    settings.bitmapFonts = { ...settings.bitmapFonts, ...fonts.bitmapFonts }
    // A default that the file already has stays. Only a missing or null one becomes the first font
    // found.
    settings.defaultBitmapFont ??= { type: 'bitmap', value: firstFont, name: firstFont }
  }
  if (isRetiredFont(settings.defaultFont)) {
    settings.defaultFont = getReplacement(settings.defaultFont)
  }
  const warning: MigrationWarning = {
    options: {
      font: fonts.retired.size > 0,
      component: reasons.has('component'),
      lottie: reasons.has('lottie'),
      removeHR: reasons.has('removeHR'),
      complicationToSlot: reasons.has('complicationToSlot'),
    },
    fonts: [...fonts.retired],
  }
  const isWarned = Object.values(warning.options).includes(true)
  console.info(`Migration is required (${isWarned}). migration result:`, warning)
  // One true option is enough for a warning. Without any, the field is undefined and the designer
  // has nothing to decide.
  return { scene, settings, warning: isWarned ? warning : undefined }
}
