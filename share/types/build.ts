import type { ProjectBuildData, StringResourceTable } from './projectDocument'
import type { XmlConversionResult } from './xmlConversion'

/** The converted document, as every build takes it. */
export type ConvertedDocument = Pick<
  XmlConversionResult,
  'xml' | 'editable' | 'metadata' | 'useWebp' | 'xmlVersion'
> & {
  /** The texts in use, and the package's own names. */
  userStringResources: StringResourceTable
}

export type KeyStoreAccess = Pick<
  ProjectBuildData,
  'buildKeyStorePath' | 'buildKeyStorePassword' | 'buildKeyAlias' | 'buildKeyPassword'
>

/** The package as the publish form describes it. */
export type PackageData = KeyStoreAccess &
  Pick<
    ProjectBuildData,
    | 'packageName'
    | 'locationPath'
    | 'appVersion'
    | 'appVersionCode'
    | 'appLabel'
    | 'watchType'
    | 'previewImagePath'
    | 'previewImageDefault'
    | 'previewImageTime'
    | 'systemPreviewTime'
    | 'buildType'
  >

export type BuildRequest = ConvertedDocument & PackageData

export type BuildResult = { result: 'success'; apkPath: string; pkgName: string } | { result: 'fail'; message: string }

export type NewKeyStoreRequest = KeyStoreAccess & {
  /** Years. */
  validity: string
  firstLastName: string
  organizationUnit: string
  organization: string
  cityLocality: string
  stateProvince: string
  countryCode: string
}
export type NewKeyStoreResult = ({ result: 'success' } & KeyStoreAccess) | { result: 'fail'; message: string }
