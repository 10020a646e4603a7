import packageRecord from '../../package.json'
import { Environment } from '../../share/constant/environment'

export const PRODUCT_NAME = Environment.packageName

/** Such as "1.8.10"; the version that projects are stamped with is made from it. */
export const PRODUCT_VERSION = packageRecord.version
