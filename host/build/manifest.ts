import type { Document, Element } from '@xmldom/xmldom'
import { DWF_MIN_SDK_VERSION, DWF_TO_MIN_SDK_VERSION_MAP } from '../../share/constant/formatVersions'
import { getRedefinedAppVersionCode } from '../../share/util/versions'
import { ProjectData } from '../data/projectData'
import { formatXml, getChildElements } from '../utils/xmlFile'
import type { AABBuildData } from './buildData'

const ANDROID = 'http://schemas.android.com/apk/res/android'
const FORMAT_VERSION = 'com.google.wear.watchface.format.version'
const PUBLISHER = 'com.google.wear.watchface.format.publisher'
const WATCH = 'android.hardware.type.watch'
/** The entries of the base manifest that are for watches alone. */
const FOR_WATCHES = ['com.google.android.wearable', 'com.google.android.wearable.standalone']

type PackageFacts = Pick<AABBuildData, 'packageName' | 'appVersion' | 'appVersionCode' | 'metadata' | 'xmlVersion'>

/** Makes a package's manifest of a base manifest. */
export function rewriteManifest(manifest: Document, facts: PackageFacts): string {
  const root = manifest.documentElement
  const application = root && getChildElements(root, 'application')[0]
  if (!root || !application) {
    throw new Error('The base manifest has no application.')
  }

  if (ProjectData.getProfile() === 'mobile') {
    allowPhones(root, application)
  }
  for (const permission of facts.metadata.permissions) {
    append(manifest, root, 'uses-permission', { name: permission })
  }
  for (const property of getChildElements(application, 'property')) {
    if (property.getAttribute('android:name') === FORMAT_VERSION) {
      setAttributes(property, { value: facts.xmlVersion })
    }
  }
  const sdk = getChildElements(root, 'uses-sdk')[0]
  if (sdk?.hasAttribute('android:minSdkVersion')) {
    const level = DWF_TO_MIN_SDK_VERSION_MAP[Number.parseInt(facts.xmlVersion, 10)] ?? DWF_MIN_SDK_VERSION
    setAttributes(sdk, { minSdkVersion: String(level) })
  }
  // Resources get their package from here, not from what the linker renames.
  root.setAttribute('package', facts.packageName)
  const versionCode = getRedefinedAppVersionCode(facts.appVersionCode, ProjectData.getProfile())
  setAttributes(root, { versionName: facts.appVersion, versionCode: String(versionCode) })
  const publisher = `${ProjectData.getProductName()}-${ProjectData.getProductVersion()}`
  append(manifest, application, 'property', { name: PUBLISHER, value: publisher })
  return formatXml(manifest)
}

function allowPhones(root: Element, application: Element): void {
  for (const element of [...getChildElements(root), ...getChildElements(application)]) {
    const name = element.getAttribute('android:name') ?? ''
    if (name === WATCH) {
      // bundletool refuses a face that doesn't know watches, and a phone one that needs them.
      setAttributes(element, { required: 'false' })
    } else if (FOR_WATCHES.includes(name)) {
      element.parentNode?.removeChild(element)
    }
  }
}

function append(manifest: Document, parent: Element, name: string, attributes: Record<string, string>): void {
  const element = manifest.createElement(name)
  setAttributes(element, attributes)
  parent.appendChild(element)
}

function setAttributes(element: Element, attributes: Record<string, string>): void {
  for (const [name, value] of Object.entries(attributes)) {
    element.setAttributeNS(ANDROID, `android:${name}`, value)
  }
}
