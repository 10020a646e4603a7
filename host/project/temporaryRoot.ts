import { accessSync, constants, mkdirSync } from 'node:fs'
import { ProjectData } from '../data/projectData'
import { StartError } from '../desktop/startError'
import { describeFailure } from '../utils/fileSystem'

/** Fails where the temporary root can't be written. Once left behind by root, it takes no project of anybody else. */
export function checkTemporaryRoot(): void {
  try {
    makeTemporaryRoot()
    accessSync(ProjectData.getProjectTempPath(), constants.W_OK)
  } catch (error) {
    throw new StartError(`The folder of the open project can't be written. ${describeFailure(error)}.`)
  }
}

/** Other users get no look at the temporary root: projects in it are no longer locked with their passwords. */
export function makeTemporaryRoot(): void {
  mkdirSync(ProjectData.getProjectTempPath(), { recursive: true, mode: 0o700 })
}
