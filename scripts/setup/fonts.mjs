// Copies the fonts that ship with the application to where the page finds them, under the names that projects store.
import { copyFileSync, existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { isOutdated } from '../setupStep.mjs'

export const name = 'the built-in fonts'

const FOLDER = 'ui/public/fonts'
const STYLE_SHEET = `${FOLDER}/fonts.css`
const PACKAGES = 'node_modules/@expo-google-fonts'

const FAMILIES = {
  'anonymous-pro': ['AnonymousPro-Bold', 'AnonymousPro-Regular'],
  fredoka: ['Fredoka-Light', 'Fredoka-Medium', 'Fredoka-Regular', 'Fredoka-SemiBold'],
  montserrat: ['Montserrat-Bold', 'Montserrat-Light', 'Montserrat-Medium', 'Montserrat-Regular'],
  oswald: ['Oswald-Bold', 'Oswald-Light', 'Oswald-Medium', 'Oswald-Regular'],
  'palette-mosaic': ['PaletteMosaic-Regular'],
  roboto: ['Roboto-Black', 'Roboto-Bold', 'Roboto-Light', 'Roboto-Medium', 'Roboto-Regular'],
  rubik: ['Rubik-Bold', 'Rubik-Light', 'Rubik-Medium', 'Rubik-Regular'],
  'share-tech-mono': ['ShareTechMono-Regular'],
  'spline-sans-mono': [
    'SplineSansMono-Bold',
    'SplineSansMono-Light',
    'SplineSansMono-Medium',
    'SplineSansMono-Regular',
    'SplineSansMono-SemiBold',
  ],
}
const fonts = Object.values(FAMILIES).flat()
/** The font that a watch uses for texts without one of their own, under the name that projects store. */
const WATCH_FONT = ['SYNC_TO_DEVICE', 'Roboto-Regular']

/** The style sheet is written last, so it tells that everything else is there. */
export function isStale() {
  const isMissing = font => !existsSync(path.join(FOLDER, `${font}.ttf`))
  return isOutdated([STYLE_SHEET], [import.meta.filename]) || fonts.some(isMissing)
}

export function run() {
  mkdirSync(FOLDER, { recursive: true })
  for (const [family, names] of Object.entries(FAMILIES)) {
    for (const font of names) {
      copyFileSync(findFile(family, font), path.join(FOLDER, `${font}.ttf`))
    }
    copyFileSync(path.join(PACKAGES, family, 'LICENSE_FONT'), path.join(FOLDER, `LICENSE-${family}.txt`))
  }
  const faces = [WATCH_FONT, ...fonts.map(font => [font, font])]
  const rules = faces.map(([family, file]) => `@font-face { font-family: '${family}'; src: url('${file}.ttf'); }\n`)
  writeFileSync(STYLE_SHEET, rules.join(''))
}

/** "Roboto-Black" lies in the package's folder "900Black" as "Roboto_900Black.ttf". */
function findFile(family, font) {
  const [typeface, style] = font.split('-')
  const weight = readdirSync(path.join(PACKAGES, family)).find(entry => entry.replace(/^\d+/, '') === style)
  return path.join(PACKAGES, family, weight, `${typeface}_${weight}.ttf`)
}
