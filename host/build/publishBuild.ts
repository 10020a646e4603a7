import type { BuildRequest, BuildResult } from '../../share/types/build'
import { printError } from '../../share/util/errors'
import { describeFailure } from '../utils/fileSystem'
import { type AABBuildData, setCurrentBuildAABData } from './buildData'
import { getDWFAabBuildState, startBuildDWFAab } from './buildPackage'

// A run on a device has a record and a result of its own, and may come between this build and the question for it.
let result: BuildResult = { result: 'fail', message: '' }

/** The result of the last build that the designer published. */
export const getBuildResult = () => result

/** True once the build has ended, well or not; false when another one is running. */
export async function publishBuild(request: BuildRequest, onProgress: (percent: number) => void): Promise<boolean> {
  console.log('build start')
  if (getDWFAabBuildState()) {
    console.log('already building')
    return false
  }
  result = { result: 'fail', message: '' }
  const data = setCurrentBuildAABData(request)
  try {
    await startBuildDWFAab(data, (_kind, percent) => onProgress(percent), new AbortController())
    result = { result: 'success', apkPath: getDeliveredPath(data), pkgName: data.packageName }
  } catch (error) {
    printError(error)
    result = { result: 'fail', message: describeFailure(error) }
    // The end is told for the bundle, and once more for the universal package.
    onProgress(100)
    onProgress(100)
  }
  return true
}

const getDeliveredPath = ({ buildType, artifactPath, artifactRuntimeApkPath }: AABBuildData) =>
  buildType === 'APK' ? artifactRuntimeApkPath : artifactPath
