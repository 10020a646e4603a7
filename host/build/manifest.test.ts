import { readFileSync } from 'node:fs'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ProjectData } from '../data/projectData'
import { parseXml } from '../utils/xmlFile'
import { getBaseManifest } from './baseFiles'
import { rewriteManifest } from './manifest'

const facts = {
  packageName: 'com.acme.face',
  appVersion: '2.1 "b"',
  appVersionCode: 7,
  metadata: { permissions: [] as string[], features: [] },
  xmlVersion: '1' as const,
}

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))
afterEach(() => {
  ProjectData.setProfile('watch')
  vi.restoreAllMocks()
})

test.each([
  ['1', 'watch', 999_999, '33', '10999999'],
  ['2', 'mobile', 999_999, '34', '20999999'],
  ['3', 'watch', 1_000_000, '33', '1000000'],
])('format version %s of a %s face with the code %d needs SDK %s', (xmlVersion, profile, code, sdk, versionCode) => {
  ProjectData.setProfile(profile as 'watch')
  const base = parseXml(readFileSync(getBaseManifest(profile === 'mobile' ? 'plugins' : 'base'), 'utf8'))
  const text = rewriteManifest(base, { ...facts, appVersionCode: code, xmlVersion: xmlVersion as '1' })
  expect(text).toContain(`android:minSdkVersion="${sdk}"`)
  expect(text).toContain(`android:name="com.google.wear.watchface.format.version" android:value="${xmlVersion}"`)
  expect(text).toContain(`android:versionCode="${versionCode}" android:versionName="2.1 &quot;b&quot;"`)
})

test.each([
  ['watch', true],
  ['mobile', false],
] as const)('whether the package of a %s face asks for a watch: %s', (profile, asks) => {
  ProjectData.setProfile(profile)
  const base = readFileSync(getBaseManifest(), 'utf8')
  const text = rewriteManifest(parseXml(base), facts)
  expect(/wearable|type\.watch"\/>/.test(text)).toBe(asks)
  // A plug-in's migration copies one over the other.
  expect(readFileSync(getBaseManifest('plugins'), 'utf8')).toBe(base)
})

test('permissions follow those of the base manifest, and an SDK that it lacks stays away', () => {
  const base = `<manifest xmlns:android="http://schemas.android.com/apk/res/android" package="base">
    <uses-permission android:name="BASE"/><uses-sdk android:targetSdkVersion="34"/>
    <application><property android:name="other" android:value="1"/></application><application/></manifest>`
  const metadata = { permissions: ['SECOND', 'FIRST'], features: [] }
  const text = rewriteManifest(parseXml(base), { ...facts, metadata })
  expect(text.match(/permission android:name="\w+/g)?.map(match => match.split('"')[1])).toEqual([
    'BASE',
    'SECOND',
    'FIRST',
  ])
  expect(text).not.toContain('minSdkVersion')
  expect(text).toContain('package="com.acme.face"')
  expect(text).toMatch(/"other" android:value="1"\/>\n.*format.publisher" android:value="Olzara-[\d.]+"\/>\n/)
})
