import packageRecord from '../../package.json'
import { Environment } from '../../share/constant/environment'

export const PRODUCT_NAME = Environment.packageName

/** Such as "1.8.10"; the version that projects are stamped with is made from it. */
export const PRODUCT_VERSION = packageRecord.version

/** Of the names that packages get. */
export const PACKAGE_PREFIX = `com.${PRODUCT_NAME.toLowerCase()}.`
