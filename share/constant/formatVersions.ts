/** The versions of the Watch Face Format, and the platform level that a watch needs for each. */
export const DWF_MIN_SDK_VERSION = 33
export const DWF_LATEST_VERSION = 2
export const DWF_TO_MIN_SDK_VERSION_MAP: Readonly<Record<number, number>> = { 1: 33, 2: 34 }

/** The platform level that a version needs, undefined below version 1. */
export function getMinSDKVersion(version: number): number | undefined {
  return DWF_TO_MIN_SDK_VERSION_MAP[Math.min(version, DWF_LATEST_VERSION)]
}

/** Platform levels that the host tells apart. */
export const ANDROID_VERSION_CODES = { TIRAMISU: 33 }
