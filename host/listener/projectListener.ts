import * as channel from '../../share/constant/ipcMessages'
import { type Answers, answerRequests } from '../desktop/listenerUtil'
import { getTempProjectAddress } from '../media/projectResources'
import { ResourceData } from '../media/resourceData'
import { checkValidResources, updateValidResources } from '../media/validResources'
import { isEncryptedAsync } from '../project/archiveFormat'
import { checkEncryptedPassword } from '../project/archiveReader'
import { duplicateProject, moveToWorkspace, removeProject, renameProject, takeFailure } from '../project/manageProjects'
import {
  getDamagedFiles,
  isCompatibleProject,
  loadProjectFromWorkspace,
  openProject,
  takeMisnamedFile,
} from '../project/openProject'
import { noteDamagedArchive } from '../project/otherVersion'
import { getProjectDetails } from '../project/projectDetails'
import { getFileData, sortProjectList } from '../project/projectFileData'
import { filterProjectListByPlugin, getPluginInfo } from '../project/projectKinds'
import { isDuplicatedAsync, isExistedAsync } from '../project/projectLookup'
import { loadProjectList, saveToRecentList } from '../project/recentList'
import { loadSampleProjectList } from '../project/sampleProjects'
import { getNewSaveLocation } from '../project/saveAs'
import { isSavePathValid } from '../project/savePaths'
import { checkWritableFile, saveProject, saveToTempAsJson } from '../project/saveProject'
import { inProjectTurn } from '../project/temporaryProject'
import { forgetKeptWork, getKeptWork, keepChanges, setBehind, setWorkAside } from '../project/unsavedWork'
import { loadProjectListInWorkspace } from '../project/workspaceList'
import type { HostListener } from './hostListener'

export const ProjectEventListener: HostListener = {
  name: 'ProjectEventListener',
  addIpcEventListener: server => answerRequests<'project'>(server, answers),
}

/** Waits for a save that is at work before a project's file is renamed, moved or deleted. */
const afterSave =
  <Args extends unknown[], Result>(change: (...args: Args) => Promise<Result>) =>
  (...args: Args) =>
    inProjectTurn(() => change(...args))

const answers: Answers<'project'> = {
  waits: {
    [channel.IPC_MESSAGE_REMOVE_PROJECT]: afterSave(removeProject),
    [channel.IPC_MESSAGE_DUPLICATE_PROJECT]: afterSave(duplicateProject),
    [channel.IPC_MESSAGE_RENAME_PROJECT]: afterSave(renameProject),
    [channel.IPC_MESSAGE_MOVE_TO_WORKSPACE]: afterSave(moveToWorkspace),
    [channel.IPC_MESSAGE_CHECK_VALID_WORKSPACE]: isSavePathValid,
    [channel.IPC_MESSAGE_SAVE_RECENT_LIST]: saveToRecentList,
    [channel.IPC_MESSAGE_SORT_PROJECT_LIST]: sortProjectList,
    [channel.IPC_MESSAGE_CHECK_WRITABLE_FILE]: checkWritableFile,
    [channel.IPC_MESSAGE_GET_FILE_DATA]: getFileData,
    [channel.IPC_MESSAGE_CHECK_PROJECT_EXISTENCE]: isExistedAsync,
    [channel.IPC_MESSAGE_CHECK_PROJECT_DUPLICATION]: isDuplicatedAsync,
    [channel.IPC_MESSAGE_FILTER_PROJECT_LIST_BY_PLUGIN]: filterProjectListByPlugin,
    [channel.IPC_MESSAGE_GET_PLUGIN_INFO]: getPluginInfo,
    [channel.IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_FILE]: isEncryptedAsync,
    [channel.IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_PASSWORD]: checkEncryptedPassword,
    [channel.IPC_MESSAGE_CHECK_COMPATIBILITY]: isCompatibleProject,
  },
  async: {
    'project:details': getProjectDetails,
    'project:failure': takeFailure,
    'project:misnamed-file': takeMisnamedFile,
    'project:damaged-files': getDamagedFiles,
    'project:note-damaged': noteDamagedArchive,
    'project:kept-work': getKeptWork,
    'project:kept-work-told': forgetKeptWork,
    'project:behind': setBehind,
    'project:set-aside': setWorkAside,
    'project:keep-changes': keepChanges,
    [channel.IPC_MESSAGE_LOAD_SAMPLE_PROJECT_LIST]: loadSampleProjectList,
    [channel.IPC_MESSAGE_LOAD_PROJECT_LIST]: loadProjectList,
    [channel.IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE]: loadProjectListInWorkspace,
    [channel.IPC_MESSAGE_OPEN_PROJECT]: openProject,
    [channel.IPC_MESSAGE_LOAD_PROJECT_FROM_WORKSPACE]: loadProjectFromWorkspace,
    [channel.IPC_MESSAGE_GET_NEW_SAVE_LOCATION]: getNewSaveLocation,
    [channel.IPC_MESSAGE_SAVE_PROJECT]: saveProject,
    [channel.IPC_MESSAGE_SAVE_PROJECT_TO_TEMP_AS_JSON]: (document, usedPlugin, folder) => {
      // The request for the next project stops the page, and can overtake a large document of the last one.
      const isLeft = folder && folder !== getTempProjectAddress()
      if (isLeft) {
        return true
      }
      setBehind(false)
      return saveToTempAsJson(document, usedPlugin)
    },
    [channel.IPC_MESSAGE_UPDATE_REFERENCE_RESOURCES]: resources => {
      console.log(channel.IPC_MESSAGE_UPDATE_REFERENCE_RESOURCES)
      ResourceData.setReferenceImageResources(resources)
      ResourceData.setReferenceFontResources(resources)
      ResourceData.setReferenceRawResources(resources)
    },
    [channel.IPC_MESSAGE_UPDATE_VALID_RESOURCE_LIST]: names => {
      console.log(channel.IPC_MESSAGE_UPDATE_VALID_RESOURCE_LIST)
      return updateValidResources(names)
    },
    [channel.IPC_MESSAGE_CHECK_VALID_RESOURCE_LIST]: async names => {
      console.log(channel.IPC_MESSAGE_CHECK_VALID_RESOURCE_LIST)
      await checkValidResources(names)
    },
  },
}
