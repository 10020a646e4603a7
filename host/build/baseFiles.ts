import path from 'node:path'
import { getToolsPath } from '../project/projectPaths'

type ManifestVariant = 'base' | 'plugins'

const getCommonPath = (...steps: string[]) => path.join(getToolsPath(), 'common', ...steps)

/** The manifest that a package starts from; "plugins" is that of plug-in faces for phones. */
export const getBaseManifest = (variant: ManifestVariant = 'base') => getCommonPath(variant, 'AndroidManifest.xml')
export const getBaseWatchFaceInfo = () => getCommonPath('base', 'watch_face_info.xml')
/** The platform library, against which resources are linked. */
export const getAndroidJar = () => getCommonPath('tools', 'android.jar')
