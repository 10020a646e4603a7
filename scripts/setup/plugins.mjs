// Makes the plug-in that comes with the application, signed with the key of this checkout.
import { isOutdated, runScript } from '../setupStep.mjs'

export const name = 'our own plug-in'

const SOURCE = 'plugins/clockface'
const TARGET = 'resources/plugins/clockface.olzplugin'

export const isStale = () => isOutdated([TARGET], [SOURCE, 'tools/common/key/public_key.pem'])

export const run = () => runScript('scripts/make-plugin.ts', SOURCE, TARGET)
