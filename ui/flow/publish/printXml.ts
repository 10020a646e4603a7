import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_GET_COMMAND_PATH } from '../../../share/constant/ipcMessages'
import { isActivatePlugin } from '../../store/select/plugins'
import { askHostNow, type Flow, select } from '../effects'
import { executeSerial } from '../plugins/extensions'
import { formatDocument, makeXml } from './convertFace'

/** The plug-in that checks the document against the format. */
const PLUGIN_NAME_WFF_XML_VALIDATOR = 'wff-xml-validator'

/** Prints the written document and the validator's findings, for those who look for a fault in a face. */
export function* printXMLSaga(): Flow {
  const { xml, xmlVersion: schemaVersion } = yield* makeXml(true)
  const xmlText = formatDocument(xml)
  console.error(xmlText)
  if (yield* select(state => isActivatePlugin(state, PLUGIN_NAME_WFF_XML_VALIDATOR))) {
    const { javaPath } = (yield* askHostNow(IPC_MESSAGE_GET_COMMAND_PATH, 'javaPath')) ?? {}
    if (javaPath) {
      yield effects.call(async () => executeSerial('runWffXmlValidator', { javaPath, xmlText, schemaVersion }))
    }
  }
}
