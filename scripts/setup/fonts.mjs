// Copies the fonts that ship with the application to where the page finds them, under the names that projects store.
import { copyFileSync, existsSync, mkdirSync, readdirSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'

export const name = 'the built-in fonts'

const root = path.resolve(import.meta.dirname, '..', '..')
const folder = path.join(root, 'ui', 'public', 'fonts')
const styleSheet = path.join(folder, 'fonts.css')
const packages = path.join(root, 'node_modules', '@expo-google-fonts')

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
  return (
    !existsSync(styleSheet) ||
    statSync(styleSheet).mtimeMs < statSync(import.meta.filename).mtimeMs ||
    fonts.some(font => !existsSync(path.join(folder, `${font}.ttf`)))
  )
}

export function run() {
  mkdirSync(folder, { recursive: true })
  for (const [family, names] of Object.entries(FAMILIES)) {
    for (const font of names) {
      copyFileSync(findFile(family, font), path.join(folder, `${font}.ttf`))
    }
    copyFileSync(path.join(packages, family, 'LICENSE_FONT'), path.join(folder, `LICENSE-${family}.txt`))
  }
  const faces = [WATCH_FONT, ...fonts.map(font => [font, font])]
  const rules = faces.map(([family, file]) => `@font-face { font-family: '${family}'; src: url('${file}.ttf'); }\n`)
  writeFileSync(styleSheet, rules.join(''))
}

/** "Roboto-Black" lies in the package's folder "900Black" as "Roboto_900Black.ttf". */
function findFile(family, font) {
  const [typeface, style] = font.split('-')
  const weight = readdirSync(path.join(packages, family)).find(entry => entry.replace(/^\d+/, '') === style)
  return path.join(packages, family, weight, `${typeface}_${weight}.ttf`)
}
