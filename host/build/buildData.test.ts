/*
 * Checks the build record of a package for a device, and the rule that tells a plug-in build. The
 * functions read the profile and the names from the shared project data, so a test sets these
 * before its call.
 */
import { afterEach, expect, test } from 'vitest'
import type { RunOnDeviceRequest } from '../../share/types/device'
import { ProjectData } from '../data/projectData'
import { isPluginBuild, setCurrentBuildAABRodData } from './buildData'

// Later tests would otherwise start with the profile that the last one left.
afterEach(() => ProjectData.setProfile('watch'))

test('a package for a device is named after the temporary project', () => {
  ProjectData.setWorkspacePath('/workspace')
  ProjectData.setProjectName('My Face')
  ProjectData.setRandomProjectName('123')
  const request = { userStringResources: { default: {} }, xml: '<WatchFace/>' } as RunOnDeviceRequest
  expect(setCurrentBuildAABRodData(request)).toMatchObject({
    packageName: 'com.olzara.Test_123',
    buildType: 'AAB',
    buildKeyAlias: 'androiddebugkey',
    buildPath: expect.stringMatching(/^\/workspace\/\.build\/\w+$/),
    artifactPath: '/workspace/build/rod_My Face/com.olzara.Test_123_debug.aab',
    artifactRuntimeApkPath: '/workspace/build/rod_My Face/com.olzara.Test_123_runtime_debug.apk',
  })
  ProjectData.setProfile('mobile')
  expect(setCurrentBuildAABRodData(request).buildType).toBe('APK')
})

// The last row also needs the plug-in manifest in the tools folder, because the function looks for
// that file.
test.each([
  ['watch', 'mobile', false],
  ['mobile', 'watch', false],
  ['mobile', 'mobile', true],
] as const)('a %s face on a %s device: plug-in build %s', (profile, type, expected) => {
  ProjectData.setProfile(profile)
  expect(isPluginBuild({ device: { id: '1', type, exposable: true } })).toBe(expected)
})
