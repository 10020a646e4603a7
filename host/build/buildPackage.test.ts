/*
 * Runs real builds in a temporary workspace and looks into the packages with the Android and Java
 * tools. The setup makes one face, one keystore and one request, and a build changes a few fields
 * of that request where a test needs it. Project data and the lists of referenced resources are
 * shared by the tests, so a test that changes them puts them back.
 */
import { execFileSync } from 'node:child_process'
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  utimesSync,
  writeFileSync,
} from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { BUILD_PATIENCE } from '../../scripts/patience'
import type { BuildRequest } from '../../share/types/build'
import { ProjectData } from '../data/projectData'
import { ResourceData } from '../media/resourceData'
import { getTempProjectResPath, getToolsPath } from '../project/projectPaths'
import { setCurrentBuildAABData } from './buildData'
import {
  clearBuildFolder,
  getDWFAabBuildState,
  makeDWFMemoryFootPrintStructure,
  startBuildDWFAab,
} from './buildPackage'
import { runBundletool } from './buildTools'
import { Commands } from './commands'
import { openFaceFolder } from './faceFolder'
import { makeKeyStore } from './keyStore'
import { extractEntry } from './packageArchives'

const root = mkdtempSync(path.join(os.tmpdir(), 'build-test-'))
const workspace = path.join(root, 'workspace')
/**
 * The blanks, the comma and the quotes have to reach the command line tools unchanged.
 */
const keyStore = {
  buildKeyStorePath: path.join(root, 'my keys', 'store.jks'),
  buildKeyStorePassword: 'store pass,1',
  buildKeyAlias: 'key0',
  buildKeyPassword: 'key "pass"2',
}
const TICKS = 60
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)
/**
 * The percentages that a complete build reports. A failed build reports the beginning of this
 * list, which shows how far it came.
 */
const EVERY_STEP = [10, 30, 40, 50, 60, 80, 90, 100]
let request: BuildRequest

beforeAll(async () => {
  vi.stubEnv('XDG_CONFIG_HOME', path.join(root, 'data'))
  for (const method of ['log', 'debug', 'info', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation(() => {})
  }

  const face = path.join(root, 'face')
  const images = path.join(face, 'res', 'drawable-nodpi')
  mkdirSync(images, { recursive: true })
  mkdirSync(workspace)
  cpSync(path.join(getToolsPath(), 'new-project/res/drawable-nodpi/preview.png'), path.join(images, 'dial.png'))
  // More pictures than one compiler takes.
  for (let tick = 1; tick <= TICKS; tick++) {
    writeFileSync(path.join(images, `tick_${tick}.png`), PIXEL)
  }
  mkdirSync(path.join(face, 'res', 'font'))
  writeFileSync(path.join(face, 'res', 'font', 'digits.ttf'), '')
  writeFileSync(path.join(face, 'watchface.xml'), '<WatchFace width="450" height="450"><Scene/></WatchFace>')
  // The flag makes the build take the image at this path. Its Exif data names an artist, whom the
  // finished package must not contain.
  const preview = { previewImageDefault: true, previewImagePath: path.join(root, 'chosen.jpg') }
  const photo = sharp(PIXEL).withExif({ IFD0: { Artist: 'Ada' } })
  await photo.toFile(preview.previewImagePath)
  request = { ...(await openFaceFolder(face, workspace)), ...keyStore, ...preview, editable: false }
  request.userStringResources.he_IL = { app_name: 'שעון' }
  // This picture does not exist. Builds that succeed show that a missing file is left out.
  ResourceData.getReferenceImageResources().push('drawable-nodpi/gone.png')
  // A comma separates the parts of a certificate's name, so this one has to be escaped on the way.
  const name = { firstLastName: 'Acme, Inc.', organizationUnit: '', organization: '', cityLocality: '' }
  await makeKeyStore({ ...keyStore, ...name, stateProvince: '', countryCode: 'KR', validity: '25' })
})

afterAll(() => {
  vi.unstubAllEnvs()
  vi.restoreAllMocks()
  rmSync(root, { recursive: true, force: true })
})

/**
 * Turns success and failure alike into a message, so that a test can compare it together with the
 * percentages. Whatever the outcome, the build must be over and its scratch folder gone, which is
 * checked here for each call.
 */
async function build(changes: Partial<BuildRequest>, controller = new AbortController()) {
  const percents: number[] = []
  const report = (_kind: string, percent: number) => percents.push(percent)
  const data = setCurrentBuildAABData({ ...request, locationPath: path.join(root, 'out'), ...changes })
  const message = await startBuildDWFAab(data, report, controller).then(
    () => 'built',
    (error: Error) => error.message,
  )
  expect(getDWFAabBuildState()).toBe(false)
  expect(existsSync(data.buildPath)).toBe(false)
  return { message, percents }
}

test('each build type delivers its packages, and an aborted build leaves nothing behind', async () => {
  const deliver = async (buildType: BuildRequest['buildType']) => {
    const locationPath = path.join(root, buildType)
    expect(await build({ buildType, locationPath })).toEqual({ message: 'built', percents: EVERY_STEP })
    return readdirSync(locationPath).map(name => path.extname(name))
  }
  const abortDuring = (tool: string) => {
    // The mock below stays on after this build, but it holds this controller, so it can't abort a
    // later one.
    const controller = new AbortController()
    // The log names each tool that starts. None of them is done as soon as this.
    vi.mocked(console.debug).mockImplementation(text => text === tool && setTimeout(() => controller.abort(), 50))
    return build({}, controller)
  }

  // Other programs sign with the key in this folder.
  vi.stubEnv('ANDROID_SDK_HOME', root)
  mkdirSync(path.join(root, '.android'))
  writeFileSync(path.join(root, '.android', 'debug.keystore'), 'damaged')
  expect(await deliver('AABAPK')).toEqual(['.aab', '.apk'])
  // The keytool runs before the first percentage is reported, the java command after 50.
  expect(await abortDuring(Commands.keytoolPath)).toEqual({ message: 'Build Canceled', percents: [] })
  expect(await deliver('AAB')).toEqual(['.aab'])
  expect(await abortDuring(Commands.javaPath)).toEqual({ message: 'Build Failed', percents: [10, 30, 40, 50] })
  expect(readdirSync(path.join(root, 'out'))).toEqual([])
  expect(await deliver('APK')).toEqual(['.apk'])

  const getPackage = (ending: string) => path.join(root, 'AABAPK', request.packageName + ending)
  // The call throws when a tool ends with an error, so a line without an expectation is a check
  // too.
  const run = (tool: string, ...args: string[]) => execFileSync(tool, args, { encoding: 'utf8' })
  expect(run(Commands.jarsignerPath, '-verify', getPackage('.aab'))).toContain('jar verified')
  await extractEntry(getPackage('.aab'), 'resources.pb', path.join(root, 'table'))
  // Latin-1 maps each byte to one character, so binary content can be searched for text. The
  // resource table must not tell the path of the workspace.
  expect(readFileSync(path.join(root, 'table'), 'latin1')).not.toContain(workspace)
  await extractEntry(getPackage('.aab'), 'preview.jpg', path.join(root, 'preview'))
  expect(readFileSync(path.join(root, 'preview'), 'latin1')).not.toContain('Ada')
  run(Commands.javaPath, '-jar', Commands.apksignerJarPath, 'verify', getPackage('.apk'))
  expect(run(Commands.aapt2Path, 'dump', 'badging', getPackage('.apk'))).toMatch(
    /package: name='com.olzara.face' versionCode='10000001'(.|\n)*sdkVersion:'33'(.|\n)*application-label:'face'/,
  )
  const resources = run(Commands.aapt2Path, 'dump', 'resources', getPackage('.apk'))
  expect(resources).toMatch(
    /Package name=com.olzara.face (.|\n)*drawable\/dial(.|\n)*preview_circular.jpg(.|\n)*digits.ttf/,
  )
  // None of the 60 pictures may be lost where they are split between several runs of the compiler.
  expect(resources.match(/drawable\/tick_/g)).toHaveLength(TICKS)
  // Android writes the older code iw for Hebrew, so he_IL turns up as iw-rIL.
  expect(resources).toContain('(iw-rIL) "שעון"')
  const info = run(Commands.aapt2Path, 'dump', 'xmltree', '--file', 'res/xml/watch_face_info.xml', getPackage('.apk'))
  expect(info.match(/value="?(true|false)/g)).toEqual(['value=false', 'value=false'])
})

test('a project that is closed while its files are taken is not published without them', async () => {
  const project = ProjectData.getRandomProjectName()
  const built = build({})
  // The call above returns at its first wait, so the project changes while the build is under way.
  // The old name is put back for the tests that follow.
  ProjectData.setRandomProjectName('next')
  expect((await built).message).toBe('The project was closed before it was published.')
  ProjectData.setRandomProjectName(project)
})

test('a failing step tells its reason in English, also on a Japanese machine', async () => {
  // Each Java tool reads this variable at its start and would answer in Japanese if no other
  // language were set for it.
  vi.stubEnv('JAVA_TOOL_OPTIONS', '-Duser.language=ja')
  // Without a list of percentages the build has to fail before its first report.
  const expectFailure = async (changes: Partial<BuildRequest>, message: unknown, percents: number[] = []) =>
    expect(await build(changes)).toEqual({ message, percents })

  await expectFailure({ buildKeyStorePassword: 'wrong' }, expect.stringContaining('password was incorrect'))
  await expectFailure({ buildKeyAlias: 'nobody' }, expect.stringContaining('Alias <nobody> does not exist'))
  await expectFailure({ buildKeyStorePath: path.join(root, 'missing.jks') }, expect.stringContaining('does not exist'))
  const wrongKey = { buildKeyPassword: 'wrong' }
  // The keystore opens with its own password, so a wrong key password shows up no earlier than
  // after 60.
  const untilBundle = [10, 30, 40, 50, 60]
  await expectFailure({ ...wrongKey, buildType: 'APK' }, 'Key password was incorrect', untilBundle)
  await expectFailure({ ...wrongKey, buildType: 'AAB' }, 'Key password was incorrect', untilBundle)
  const secret = { previewImagePath: keyStore.buildKeyStorePath }
  await expectFailure(secret, expect.stringMatching(/store\.jks can not be used/))
  const noName = { userStringResources: { default: {} } }
  // The dots match no line break, so the message must consist of exactly two lines.
  await expectFailure(noName, expect.stringMatching(/^.*app_name.*not found.\nerror: failed.*$/), [10, 30, 40, 50])

  // The build copies the project's values folder, so this broken file comes along and ends the
  // build after 30.
  const badText = path.join(getTempProjectResPath(), 'values', 'bad.xml')
  writeFileSync(badText, '<resources><string>')
  await expectFailure({}, expect.stringContaining('bad.xml'), [10, 30])
  rmSync(badText)

  const missing = path.join(root, 'missing.aab')
  const validation = runBundletool(missing, ['validate', `--bundle=${missing}`], new AbortController().signal)
  await expect(validation).rejects.toThrow(new Error(`File '${missing}' was not found.`))

  // A folder in the place of a picture can't be copied. A picture that is gone ends no build.
  ResourceData.getReferenceImageResources().push('drawable-nodpi')
  await expectFailure({}, expect.stringContaining('copyfile'))
  ResourceData.getReferenceImageResources().pop()

  ProjectData.setWorkspacePath(path.join(root, 'Übung'))
  await expectFailure({}, 'The workspace is not writable or it contains non-ASCII characters.')
  ProjectData.setWorkspacePath(workspace)
})

test('the memory check lays out the folder, but not during a build', async () => {
  const data = setCurrentBuildAABData(request)
  const running = startBuildDWFAab(data, () => {}, new AbortController())
  // The first build is not awaited, so its state already bars the second call, and it must go on
  // undisturbed.
  await expect(makeDWFMemoryFootPrintStructure(data, new AbortController())).rejects.toThrow('already building')
  expect(getDWFAabBuildState()).toBe(true)
  await running
  await makeDWFMemoryFootPrintStructure(data, new AbortController())
  expect(readdirSync(data.buildResPath)).toEqual(['drawable-nodpi', 'font', 'raw', 'values', 'xml'])
  expect(getDWFAabBuildState()).toBe(false)
  // The end of the run leaves nothing in the workspace, not even of a build that is under way.
  const cutOff = startBuildDWFAab(data, () => {}, new AbortController()).catch(() => {})
  await expect.poll(() => existsSync(data.resourcesPath), { timeout: BUILD_PATIENCE }).toBe(true)
  await clearBuildFolder()
  expect([existsSync(data.buildPath), getDWFAabBuildState()]).toEqual([false, false])

  // The folder of a colleague stays, unless it is left from long ago.
  const shared = path.dirname(data.buildPath)
  const [theirs, old] = [path.join(shared, 'theirs'), path.join(shared, 'old')] as const
  mkdirSync(theirs, { recursive: true })
  mkdirSync(old)
  // A time of 0 is the year 1970, so this folder counts as old, while the other was made just now.
  utimesSync(old, 0, 0)
  await clearBuildFolder()
  expect(readdirSync(shared)).toEqual(['theirs'])
  rmSync(theirs, { recursive: true })
  await clearBuildFolder()
  // The last folder inside is gone, so the shared one goes as well.
  expect(existsSync(shared)).toBe(false)
  await cutOff
})
