import { existsSync } from 'node:fs'
import {
  IPC_MESSAGE_END_MEMORY_FOOT_PRINT,
  IPC_MESSAGE_START_MEMORY_FOOT_PRINT,
} from '../../share/constant/ipcMessages'
import type { RunOnDeviceRequest } from '../../share/types/device'
import { type Either, left, right } from '../../share/util/either'
import { printError } from '../../share/util/errors'
import { setCurrentBuildAABRodData } from '../build/buildData'
import { getDWFAabBuildState, makeDWFMemoryFootPrintStructure } from '../build/buildPackage'
import { Commands } from '../build/commands'
import { removeScratchFolder } from '../build/scratchFolder'

let controller: AbortController | undefined
let examined = ''

/** The folder that a plug-in examines, and reads through the page. */
export const getExaminedFolder = () => examined

/** Lays out what a build would take, for a plug-in that examines it. */
export async function startDiagnosis(
  request: RunOnDeviceRequest,
): Promise<Either<{ javaPath: string; buildPath: string }>> {
  controller = new AbortController()
  try {
    const data = setCurrentBuildAABRodData(request)
    await makeDWFMemoryFootPrintStructure(data, controller)
    examined = data.buildPath
    return right({ javaPath: Commands.javaPath, buildPath: examined })
  } catch (error) {
    printError(error)
    return left(`${IPC_MESSAGE_START_MEMORY_FOOT_PRINT} is failed`)
  }
}

export const cancelDiagnosis = () => controller?.abort()

/** Removes the folder that the diagnosis has got, and no other. */
export async function endDiagnosis(buildPath: string): Promise<Either<true>> {
  try {
    if (existsSync(buildPath)) {
      if (buildPath !== examined) {
        throw new Error(`${buildPath} is no folder of a diagnosis`)
      }
      // A build that has begun meanwhile has made the folder its own, and removes it.
      if (!getDWFAabBuildState()) {
        await removeScratchFolder(buildPath)
      }
    }
    examined = ''
    return right(true)
  } catch (error) {
    printError(error)
    return left(`${IPC_MESSAGE_END_MEMORY_FOOT_PRINT} is failed`)
  }
}
