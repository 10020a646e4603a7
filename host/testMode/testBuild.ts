import path from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import type { TestBuildRequest } from '../../share/types/requests/testMode'
import { getErrorMessage } from '../../share/util/errors'
import { getDebugKeyStoreAccess, setCurrentBuildAABData } from '../build/buildData'
import { getDWFAabBuildState, startBuildDWFAab } from '../build/buildPackage'
import type { TestRun } from '../data/testRun'
import { takeFreeName } from '../utils/freeName'
import { logTest } from './logTest'

/** Builds packages into the run's folder. Nothing comes back when another build is running. */
export function createTestBuilder({ outputFolder }: TestRun, fail: (reason: string) => void) {
  const taken = new Set<string>()
  return async (request: TestBuildRequest): Promise<boolean | undefined> => {
    // The page goes on while the host still copies resources into the project.
    await wait(300)
    logTest('300ms is delayed for copying resources in project folder')
    if (getDWFAabBuildState()) {
      logTest('already building')
      return undefined
    }
    logTest('build start')
    const data = setCurrentBuildAABData({ ...request, ...getDebugKeyStoreAccess(), locationPath: outputFolder })
    // Two projects may have the same package name.
    const name = takeFreeName(request.packageName, taken)
    data.artifactPath = path.join(outputFolder, `${name}.aab`)
    data.artifactApkPath = path.join(outputFolder, `${name}.apk`)
    try {
      await startBuildDWFAab(data, () => {}, new AbortController())
      logTest('aab complete')
      return true
    } catch (error) {
      fail(`Build Failed: PackageName[${request.packageName}] ${getErrorMessage(error)}`)
      return false
    }
  }
}
