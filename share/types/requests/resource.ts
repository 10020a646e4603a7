import type * as channel from '../../constant/ipcMessages'
import type { AdjustmentColor } from '../color'
import type { AnimationFrame, CopySource, StyleIcon, TrimResult } from '../media'
import type { StringResourceTable } from '../projectDocument'

/** A written file: its path, empty where there is none, and its name. */
type WrittenFile = [path: string, name: string]

/** Files go into the open project's resource folders. Addresses are "file://" and the raw path. */
export type ResourceRequests = {
  sync: {
    /** Gives the number of deleted files. */
    [channel.IPC_MESSAGE_CLEAN_UP_UNUSED_FILES]: () => number
    [channel.IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: () => string
  }
  waits: {
    /** Gives the copy's address, and null when there is no such file. */
    [channel.IPC_MESSAGE_RENAME_FILE]: (oldName: string, newName: string) => string | null | undefined
    /** The content is base64 text. */
    [channel.IPC_MESSAGE_SAVE_FILE]: (kind: 'raw' | 'font' | 'image', name: string, content: string) => WrittenFile
    [channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL]: (
      name: string,
      url: string,
      width: number,
      height: number,
    ) => WrittenFile
  }
  async: {
    /** The address of a small picture of the image: the page takes long to show a large photo in a small place. */
    'resource:small-picture': (file: string) => string
    /** The font with these letters alone. Nothing where it has to stay whole. */
    'resource:cut-font': (file: string, letters: string) => Uint8Array<ArrayBuffer> | undefined
    /** The picture with few more pixels than are shown. Takes the path below "/file/". Nothing where it can stay whole. */
    'resource:shrink-picture': (name: string, width: number, height: number) => Uint8Array<ArrayBuffer> | undefined
    /** Takes the icons by the names that their files get. */
    [channel.IPC_MESSAGE_RESIZE_STYLE_ICONS]: (icons: Record<string, StyleIcon>) => void
    /** Gives the copy's address, nothing when the file can't be used, and an empty one when the disk is full. */
    [channel.IPC_MESSAGE_COPY_FILE]: (source: string, name: string) => string | undefined
    /** Gives the same addresses under the same keys. */
    [channel.IPC_MESSAGE_COPY_FILES]: (files: Record<string, CopySource>) => Record<string, string>
    [channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES]: (files: Record<string, CopySource>) => Record<string, string>
    [channel.IPC_MESSAGE_COPY_FONT]: (source: string, name: string) => string | null
    [channel.IPC_MESSAGE_COPY_SYSTEM_FONTS]: (names: Record<string, string> | string[]) => void
    /** Images are base64 text. */
    [channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW]: (name: string, image: string) => WrittenFile
    [channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW_WITH_NAME]: (
      images: Record<string, string[]>,
    ) => Record<string, string[]>
    [channel.IPC_MESSAGE_LOAD_MULTIMEDIA_FILE]: (url: string) => { width?: number; height?: number }
    [channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA]: (url: string, frameIndex: number) => AnimationFrame | undefined
    /** Takes an address, a path or an encoded image; gives a PNG as base64 text, or nothing when nothing changes. */
    [channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA]: (
      image: string | Uint8Array,
      adjustment: AdjustmentColor,
    ) => string | undefined
    [channel.IPC_MESSAGE_LOAD_STRINGRESOURCES_DATA]: (
      path: string,
    ) => { result: StringResourceTable } | { err: { message: string } }
    [channel.IPC_MESSAGE_SAVE_STRINGRESOURCES_DATA]: (path: string, tables: StringResourceTable) => void
    /** Takes the size in which the image is shown. */
    [channel.IPC_MESSAGE_TRIM_IMAGE]: (path: string, size: { width: number; height: number }) => TrimResult
  }
}
