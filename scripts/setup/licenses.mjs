// Gathers the licences of all packages that the application is made of, for "Open source licenses" in its menu.
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { isOutdated } from '../setupStep.mjs'

export const name = 'open source licences'

const target = 'OpenSourceLicenses.txt'
const installed = 'node_modules/.package-lock.json'

export const isStale = () => isOutdated([target], [installed])

export function run() {
  const { packages } = JSON.parse(readFileSync(installed, 'utf8'))
  const texts = Object.entries(packages)
    .filter(([, { dev }]) => !dev)
    .map(([place]) => describe(place))
  // Some packages are installed in several places.
  writeFileSync(target, [...new Set(texts)].sort().join(`\n\n${'-'.repeat(72)}\n\n`))
}

function describe(place) {
  const {
    name,
    version,
    license = 'see its own texts',
  } = JSON.parse(readFileSync(path.join(place, 'package.json'), 'utf8'))
  const files = existsSync(place) ? readdirSync(place).filter(file => /^(licen[cs]e|copying|notice)/i.test(file)) : []
  const texts = files.map(file => path.join(place, file)).filter(file => statSync(file).isFile())
  return [`${name} ${version} (${license})`, ...texts.map(file => readFileSync(file, 'utf8').trim())].join('\n\n')
}
