import packageRecord from '../../package.json'

export const PRODUCT_NAME = 'Olzara'

/** Such as "1.8.10"; the version that projects are stamped with is made from it. */
export const PRODUCT_VERSION = packageRecord.version
