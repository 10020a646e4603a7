import { accessSync, constants, mkdirSync } from 'node:fs'
import { ProjectData } from '../data/projectData'
import { StartError } from '../desktop/startError'
import { describeFailure } from '../utils/fileSystem'

/** Once left behind by root, it would take no project of anybody else. */
export function checkTemporaryRoot(): void {
  try {
    makeTemporaryRoot()
    accessSync(ProjectData.getProjectTempPath(), constants.W_OK)
  } catch (error) {
    throw new StartError(`The folder of the open project can't be written. ${describeFailure(error)}.`)
  }
}

/** Projects in it are no longer locked with their passwords, and a home folder may be open to other users. */
export function makeTemporaryRoot(): void {
  mkdirSync(ProjectData.getProjectTempPath(), { recursive: true, mode: 0o700 })
}
