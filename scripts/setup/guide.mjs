// Prints the guide to connecting a watch, which the list of devices opens.
import { isOutdated, runScript } from '../setupStep.mjs'

export const name = 'the guide to connecting a watch'

const SOURCE = 'scripts/setup/GuidelinesConnection.html'
const TARGET = 'ui/public/GuidelinesConnection.pdf'

export const isStale = () => isOutdated([TARGET], [SOURCE])

export const run = () => runScript('scripts/print-page.ts', SOURCE, TARGET)
