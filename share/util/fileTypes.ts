export const OLZ_EXTENSION = '.olz'
export const ZIP_EXTENSION = '.zip'
export const FONT_EXTENSIONS = ['.ttf', '.otf']
/** The extension of the earlier designer's projects. */
export const QVN_EXTENDIONS = ['.qvn']
export const IMAGE_EXTENSIONS = ['.gif', '.jpg', '.jpeg', '.jfif', '.bmp', '.png', '.webp']
/** Images that may be animated. */
export const MULTIMEDIA_EXTENSIONS = ['.gif', '.webp']
export const ALL_MEDIA_EXTENSIONS = [...new Set([...IMAGE_EXTENSIONS, ...MULTIMEDIA_EXTENSIONS])]

export const FILE_EXTENSIONS = {
  image: IMAGE_EXTENSIONS,
  font: FONT_EXTENSIONS,
  qvn: QVN_EXTENDIONS,
  multimedia: MULTIMEDIA_EXTENSIONS,
} satisfies Record<string, readonly string[]>
export type FileKind = keyof typeof FILE_EXTENSIONS

export const INVALID_TYPE_WARNING_MSG = 'Unable to add invalid format.'

/** The extensions of a kind of file. The filters of file dialogs want them without their dots. */
export function getFileTypes(kind: FileKind, withoutDot = false): readonly string[] {
  return withoutDot ? FILE_EXTENSIONS[kind].map(extension => extension.slice(1)) : FILE_EXTENSIONS[kind]
}

/** The file's name without its folders, whichever system wrote the path. */
export function getFileName(path = ''): string {
  return path.split(/[/\\]/).at(-1) ?? ''
}

/** The extension in lower case, with its dot. A file called ".ttf" has none. */
export function getExtension(path: string): string {
  const name = getFileName(path)
  const dot = name.lastIndexOf('.')
  return dot > 0 ? name.slice(dot).toLowerCase() : ''
}

export function isFontTypeExtension(path: string): boolean {
  return FONT_EXTENSIONS.includes(getExtension(path))
}
