import { modelServices } from './services'

/** The length that a resource id should not pass. */
export const FILENAME_MAX_LENGTH = 120
/** The characters that an id adds to a file's name: the prefix, the separator and a unique id. */
export const ADDITIONAL_CHARACTER_LENGTH = 41

const RESOURCE_PREFIX = 'olz_'

export const getUId = (): string => modelServices.getUId()

/** A random number from 1 to 10000 for a bar of a conditional line, which another one may have. */
export const getUId_SIMPLE = (): string => String(Math.floor(Math.random() * 10000 + 1))

/**
 * A new name for a resource file. The host keeps files with this prefix only while the project refers
 * to them, and builds accept these characters only.
 */
export function refineResourceID(fileName: string): string {
  const { base, extension } = splitExtension(fileName)
  const cleaned = base
    .toLowerCase()
    .replaceAll('-', '_')
    .replace(/[^a-z0-9_]/g, '')
  const excess = Math.max(fileName.length + ADDITIONAL_CHARACTER_LENGTH - FILENAME_MAX_LENGTH, 0)
  const kept = cleaned.slice(0, Math.max(cleaned.length - excess, 0))
  return `${RESOURCE_PREFIX}${kept}_${getUId()}${extension.toLowerCase()}`
}

export function getMultimediaFileFormatType(filePath: string): 'agif' | 'webp' | undefined {
  const extension = splitExtension(filePath).extension.toLowerCase()
  if (extension === '.gif') {
    return 'agif'
  }
  return extension === '.webp' ? 'webp' : undefined
}

/** Splits a file's name before the dot of its extension. A name without a dot is all base. */
export function splitExtension(fileName: string): { base: string; extension: string } {
  const dot = fileName.lastIndexOf('.')
  return dot < 0 ? { base: fileName, extension: '' } : { base: fileName.slice(0, dot), extension: fileName.slice(dot) }
}
