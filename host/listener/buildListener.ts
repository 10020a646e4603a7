import path from 'node:path'
import * as channel from '../../share/constant/ipcMessages'
import type { NewKeyStoreRequest, NewKeyStoreResult } from '../../share/types/build'
import { printError } from '../../share/util/errors'
import { defaultKeystorePath, makeKeyStore } from '../build/keyStore'
import { getBuildResult, publishBuild } from '../build/publishBuild'
import { ProjectData } from '../data/projectData'
import { type Answers, answerRequests } from '../desktop/listenerUtil'
import type { AppServer } from '../desktop/server'
import { tryToWrite } from '../project/savePaths'
import { describeFailure } from '../utils/fileSystem'
import { expectAnswer } from '../utils/silentDisks'
import type { HostListener } from './hostListener'

export const BuildEventListener: HostListener = {
  name: 'BuildEventListener',
  addIpcEventListener: server => answerRequests<'build'>(server, createAnswers(server)),
}

const createAnswers = (server: AppServer): Answers<'build'> => ({
  sync: {
    [channel.IPC_MESSAGE_GET_BUILD_RESULT]: getBuildResult,
    [channel.IPC_MESSAGE_GET_PACKAGE_PREFIX]: ProjectData.getPackagePrefix,
    [channel.IPC_MESSAGE_GET_KEYSTORE_PATH]: defaultKeystorePath,
    [channel.IPC_MESSAGE_CHECK_KEYSTORE_PATH]: file => path.isAbsolute(file),
  },
  waits: {
    [channel.IPC_MESSAGE_CHECK_VALID_DIRECTORY]: isValidDirectory,
  },
  async: {
    [channel.IPC_MESSAGE_CREATE_NEW_KEYSTORE]: createNewKeyStore,
    [channel.IPC_MESSAGE_START_BUILD]: request =>
      publishBuild(request, percent => server.push(channel.IPC_MESSAGE_SET_BUILD_PROGRESS, percent)),
  },
})

async function isValidDirectory(folder: string): Promise<boolean> {
  try {
    await expectAnswer(folder)
    await tryToWrite(folder)
    console.log(`Location dirPath:${folder} writable`)
    return true
  } catch (error) {
    printError(error)
    return false
  }
}

async function createNewKeyStore(request: NewKeyStoreRequest): Promise<NewKeyStoreResult> {
  const { buildKeyStorePath, buildKeyStorePassword, buildKeyAlias, buildKeyPassword } = request
  try {
    await makeKeyStore(request)
    return { result: 'success', buildKeyStorePath, buildKeyStorePassword, buildKeyAlias, buildKeyPassword }
  } catch (error) {
    return { result: 'fail', message: describeFailure(error) }
  }
}
