import { getPlatform } from '../util/platform'

/** A constant that the build of a development run sets; absent everywhere else. */
declare const __DEV_DEPLOYMENT__: boolean | undefined

type BuildFlags = {
  isDarwin: boolean
  /** The product's display name. */
  packageName: string
  persistenceVersion: number
  /** A plug-in fits when the whole part of its own version is the same. */
  apiVersion: number
  /** Developer tools, full logs, and build folders that stay. */
  isDevDeployment: boolean
  artifactType: string
  /** Pixels of the longer side. Larger images are scaled down when they are imported. */
  MAX_IMAGE_SIZE: number
  isSecondParty: boolean
  isClockFace: boolean
}

export const Environment: Readonly<BuildFlags> = {
  isDarwin: getPlatform() === 'darwin',
  packageName: 'Olzara',
  persistenceVersion: 1,
  apiVersion: 2,
  isDevDeployment: typeof __DEV_DEPLOYMENT__ !== 'undefined' && __DEV_DEPLOYMENT__ === true,
  artifactType: 'AABAPK',
  MAX_IMAGE_SIZE: 2250,
  isSecondParty: false,
  isClockFace: false,
}
