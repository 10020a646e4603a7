// Makes a plug-in that designers can install: node scripts/run.mjs scripts/make-plugin.ts FOLDER FILE.olzplugin
import { getErrorMessage } from '../share/util/errors'
import { packPlugin } from './packPlugin'

const [folder, file] = process.argv.slice(2)
if (!folder || !file?.endsWith('.olzplugin')) {
  console.error('usage: make-plugin FOLDER FILE.olzplugin')
  process.exit(2)
}
try {
  await packPlugin(folder, file)
} catch (error) {
  console.error(getErrorMessage(error))
  process.exit(1)
}
