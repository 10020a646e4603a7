import { accessSync, constants, existsSync } from 'node:fs'
import path from 'node:path'
import { Environment } from '../../share/constant/environment'
import type { BuildRequest, ConvertedDocument, KeyStoreAccess } from '../../share/types/build'
import type { RunOnDeviceRequest } from '../../share/types/device'
import { ProjectData } from '../data/projectData'
import { getTempProjectResPath, getToolsPath } from '../project/projectPaths'
import { hasFailedWith } from '../utils/fileSystem'
import { getUserDataFolder } from '../utils/systemFolders'
import { getBaseManifest } from './baseFiles'
import { getScratchFolder } from './scratchFolder'

/** All that a build needs to know, with every path that it writes to. */
export type AABBuildData = KeyStoreAccess &
  Pick<
    BuildRequest,
    | 'packageName'
    | 'locationPath'
    | 'appVersion'
    | 'appVersionCode'
    | 'appLabel'
    | 'userStringResources'
    | 'previewImagePath'
    | 'previewImageDefault'
    | 'editable'
    | 'metadata'
    | 'xmlVersion'
    | 'buildType'
  > & {
    /** Built to run on a device at once, signed with the debug key. */
    isRod: boolean
    needWebpLib: boolean
    /** The Watch Face Format document. */
    xmlData: string
    /** The resources of the project that was open when the build was asked for. */
    projectResPath: string
    /** The scratch folder, made afresh for each build. */
    buildPath: string
    buildResPath: string
    destManifestPath: string
    resourcesPath: string
    artifactPath: string
    artifactApkPath: string
    artifactRuntimeApkPath: string
    artifactApksPath: string
  }

let current: AABBuildData | undefined

/** The record of the latest request, whether it is still building or not. */
export const getCurrentAABBuildData = () => current

/** Makes the record of a package that the designer publishes. */
export function setCurrentBuildAABData(request: BuildRequest): AABBuildData {
  const { packageName, locationPath } = request
  current = {
    isRod: false,
    packageName,
    locationPath,
    appVersion: request.appVersion,
    appVersionCode: request.appVersionCode,
    buildKeyStorePath: request.buildKeyStorePath,
    buildKeyStorePassword: request.buildKeyStorePassword,
    buildKeyAlias: request.buildKeyAlias,
    buildKeyPassword: request.buildKeyPassword,
    appLabel: request.appLabel,
    previewImagePath: request.previewImagePath,
    previewImageDefault: request.previewImageDefault,
    buildType: request.buildType,
    ...copyDocument(request),
    ...makePaths(locationPath, packageName),
  }
  return current
}

/** Makes the record of a package that goes to a watch or a phone at once. */
export function setCurrentBuildAABRodData(request: RunOnDeviceRequest): AABBuildData {
  const profile = ProjectData.getProfile()
  const projectName = ProjectData.getProjectName()
  const isClockFace = Environment.isClockFace && profile === 'mobile'
  const packageName = isClockFace
    ? `com.olzara.${projectName.replaceAll(' ', '_')}`
    : `${ProjectData.getPackagePrefix()}Test_${ProjectData.getRandomProjectName()}`
  const locationPath = path.join(ProjectData.getWorkspacePath(), 'build', `rod_${projectName}`)
  current = {
    isRod: true,
    packageName,
    locationPath,
    appVersion: '1.0.0',
    appVersionCode: 1,
    ...getDebugKeyStoreAccess(),
    appLabel: { stringResId: projectName },
    previewImagePath: '',
    previewImageDefault: false,
    buildType: profile === 'watch' ? 'AAB' : 'APK',
    ...copyDocument(request),
    ...makePaths(locationPath, packageName, isClockFace ? '' : '_debug', '_runtime'),
  }
  return current
}

/** Debug packages are signed with a key of this machine. Its password is no secret, and a setting all the same. */
export function getDebugKeyStoreAccess(): KeyStoreAccess {
  const password = process.env.OLZARA_DEBUG_KEYSTORE_PASSWORD || 'quokkas'
  return {
    buildKeyStorePath: getDebugKeyStorePath(),
    buildKeyStorePassword: password,
    buildKeyAlias: 'androiddebugkey',
    buildKeyPassword: password,
  }
}

/** Whoever needs the keystore first makes it beside the tools. Those who may not use it there have one of their own. */
function getDebugKeyStorePath(): string {
  const folder = path.join(getToolsPath(), 'common', 'key')
  const shared = path.join(folder, 'debug.keystore')
  const isUsable = existsSync(shared) ? isAllowed(shared, constants.R_OK) : isAllowed(folder, constants.W_OK)
  return isUsable ? shared : path.join(getUserDataFolder(), 'debug.keystore')
}

function isAllowed(place: string, right: number): boolean {
  try {
    accessSync(place, right)
    return true
  } catch (error) {
    return !hasFailedWith(error, 'EACCES', 'EPERM', 'EROFS')
  }
}

/** Whether the package is a plug-in's face for a phone, which starts from a manifest of its own. */
export function isPluginBuild({ device }: Pick<RunOnDeviceRequest, 'device'>): boolean {
  return ProjectData.getProfile() === 'mobile' && device.type === 'mobile' && existsSync(getBaseManifest('plugins'))
}

function copyDocument({ userStringResources, editable, metadata, xmlVersion, useWebp, xml }: ConvertedDocument) {
  return { userStringResources, editable, metadata, xmlVersion, needWebpLib: useWebp, xmlData: xml }
}

/** The scratch folder of all builds of this run. */
export const getBuildPath = () => getScratchFolder('.build')

function makePaths(locationPath: string, packageName: string, suffix = '', runtime = '') {
  const buildPath = getBuildPath()
  const getArtifactPath = (ending: string) => path.join(locationPath, packageName + ending)
  return {
    projectResPath: getTempProjectResPath(),
    buildPath,
    buildResPath: path.join(buildPath, 'res'),
    destManifestPath: path.join(buildPath, 'AndroidManifest.xml'),
    resourcesPath: path.join(buildPath, 'resources.zip'),
    artifactPath: getArtifactPath(`${suffix}.aab`),
    artifactApkPath: getArtifactPath(`${suffix}.apk`),
    artifactRuntimeApkPath: getArtifactPath(`${runtime}${suffix}.apk`),
    artifactApksPath: getArtifactPath(`${suffix}.apks`),
  }
}
