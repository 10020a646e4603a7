import { copyFile, mkdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { printError } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'
import { getTempProjectResPath } from '../project/projectPaths'
import { type AbortablePromise, AbortablePromiseWithController } from '../utils/abortablePromise'
import { flushFile, flushFolder } from '../utils/flushedFile'
import { renameFile } from '../utils/renameFile'
import { isAnswering } from '../utils/silentDisks'
import { runStep, runTogether } from './abortableSteps'
import { getBaseManifest } from './baseFiles'
import { type AABBuildData, getBuildPath } from './buildData'
import { makeXml, writeDocument, writePreview, writeStrings, writeWatchFaceInfo } from './buildFiles'
import { prepareBuildFolder, removeBuildFolder } from './buildFolder'
import * as tools from './buildTools'
import { makeDebugKeyStore, withoutPasswords } from './keyStore'
import { rewriteManifest } from './manifest'
import { extractEntry, makeBaseModule } from './packageArchives'
import { removeMetadata } from './pictureMetadata'
import { divideResources } from './resourceParts'

type BuildProgress = (kind: 'aab', percent: number) => void

let isBuilding = false

/** Builds share one folder, so whoever starts one asks first whether another is running. */
export const getDWFAabBuildState = () => isBuilding

/** Builds the package and delivers it to the record's location. */
export function startBuildDWFAab(
  data: AABBuildData,
  progress: BuildProgress,
  controller: AbortController,
  isPluginBuild = false,
): AbortablePromise<void> {
  return AbortablePromiseWithController((complete, fail) => {
    isBuilding = true
    console.log('aab build', withoutPasswords(data))
    const build = async () => {
      try {
        await prepare(data, controller)
        await makePackages(data, progress, controller, isPluginBuild)
        await deliver(data)
      } catch (error) {
        printError(error)
        await removeBuildFolder(data)
        isBuilding = false
        console.error('Aab build fail')
        throw error
      }
      await removeBuildFolder(data)
      progress('aab', 90)
      isBuilding = false
      console.log('Aab build success')
      progress('aab', 100)
    }
    build().then(complete, fail)
  }, controller)
}

/** For the end of the run: a build cut off, or an earlier crash, would leave the folder in the designer's workspace. */
export async function clearBuildFolder(): Promise<void> {
  if (!(await isAnswering(ProjectData.getWorkspacePath()))) {
    return
  }
  await removeBuildFolder({ buildPath: getBuildPath() })
  // Without its files a build soon fails, and takes away what its tools have written since.
  while (isBuilding) {
    await wait(100)
  }
}

/** Lays out the build folder and leaves it to be examined. */
export async function makeDWFMemoryFootPrintStructure(data: AABBuildData, controller: AbortController): Promise<void> {
  if (isBuilding) {
    throw new Error('already building')
  }
  isBuilding = true
  try {
    await prepare(data, controller)
  } catch (error) {
    await removeBuildFolder(data)
    throw error
  } finally {
    isBuilding = false
  }
}

async function prepare(data: AABBuildData, controller: AbortController): Promise<void> {
  await prepareBuildFolder(data)
  await runStep(controller, 'Build Canceled', () => writeDocument(data))
}

async function makePackages(
  data: AABBuildData,
  progress: BuildProgress,
  controller: AbortController,
  isPluginBuild: boolean,
): Promise<void> {
  const report = (...percents: number[]) => {
    for (const percent of percents) {
      progress('aab', percent)
    }
  }
  const getPath = (name: string) => path.join(data.buildPath, name)
  const manifestPath = getPath('.base/AndroidManifest.xml')
  const bundlePath = getPath(`${data.packageName}.aab`)
  await mkdir(getPath('.base'), { recursive: true }).catch(() => {
    throw new Error('The module directory is not writable.')
  })

  await runStep(controller, 'Build Canceled', async () => {
    await writeStrings(data)
    await writePreview(data)
    await removeMetadata(data.buildResPath)
    await writeWatchFaceInfo(data)
    // The files of a project go when another one is opened, and a face without its pictures is none.
    if (getTempProjectResPath() !== data.projectResPath) {
      throw new Error('The project was closed before it was published.')
    }
  })
  const baseManifest = getBaseManifest(isPluginBuild ? 'plugins' : 'base')
  await makeXml(baseManifest, manifestPath, manifest => rewriteManifest(manifest, data), controller)
  const parts = await divideResources(data)
  await runTogether(controller, 'Build Canceled', [
    { work: signal => checkKeyStore(data, signal), onEnd: () => report(10, 30) },
    ...parts.map(part => ({ work: (signal: AbortSignal) => tools.compileResources(part, signal) })),
  ])
  report(40, 50)

  await runStep(controller, 'Build Failed', async signal => {
    await tools.linkResources(data, parts, manifestPath, getPath('temp_proto_base.apk'), signal)
    await makeBaseModule(getPath('temp_proto_base.apk'), getPath('base.zip'))
    await tools.buildBundle(getPath('base.zip'), bundlePath, signal)
  })
  report(60)

  const apksPath = getPath(`${data.packageName}-universal.apks`)
  const hasApk = data.buildType !== 'AAB'
  if (hasApk) {
    await runStep(controller, 'Build Failed', signal => tools.buildUniversalApks(bundlePath, apksPath, signal))
  }
  // The bundle is signed where it lies, so the universal package has to have been made from it by now.
  await runTogether(controller, 'Build Failed', [
    ...(hasApk ? [{ work: (signal: AbortSignal) => signUniversalApk(data, apksPath, signal) }] : []),
    { work: signal => tools.signBundle(data, bundlePath, signal) },
  ])
  report(80)
}

async function checkKeyStore(data: AABBuildData, signal: AbortSignal): Promise<void> {
  await makeDebugKeyStore(data.buildKeyStorePath)
  await tools.checkKeyStore(data, signal)
}

async function signUniversalApk(data: AABBuildData, apksPath: string, signal: AbortSignal): Promise<void> {
  const getPath = (ending: string) => path.join(data.buildPath, data.packageName + ending)
  await extractEntry(apksPath, 'universal.apk', getPath('-extracted.apk'))
  await tools.alignApk(getPath('-extracted.apk'), getPath('-aligned.apk'), signal)
  await tools.signApk(data, getPath('-aligned.apk'), getPath('.apk'), signal)
}

/** Packages of earlier builds are replaced only when the new ones are whole. */
async function deliver({ buildPath, packageName, buildType, artifactPath, artifactApkPath }: AABBuildData) {
  const targets: [string, string][] = []
  if (buildType !== 'APK') {
    targets.push([`${packageName}.aab`, artifactPath])
  }
  if (buildType !== 'AAB') {
    targets.push([`${packageName}.apk`, artifactApkPath])
  }
  try {
    for (const [name, target] of targets) {
      await copyFile(path.join(buildPath, name), `${target}.part`)
      await flushFile(`${target}.part`) // a stick may be pulled as soon as the form closes
    }
    for (const [, target] of targets) {
      await renameFile(`${target}.part`, target)
      await flushFolder(path.dirname(target))
    }
  } catch (error) {
    for (const [, target] of targets) {
      await rm(`${target}.part`, { force: true })
    }
    throw error
  }
}
