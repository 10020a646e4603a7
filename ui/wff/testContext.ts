import type { ProjectSettings } from '../../share/types/projectDocument'
import { blackColor } from '../../share/util/colors'
import {
  type ConversionContext,
  type ConversionInput,
  type ConversionServices,
  createConversionContext,
  createDryServices,
  type DrawingSurface,
  type MediaService,
} from './context'
import type { Face } from './convertXml'

/** Services that do only the given work on pictures. Without any, the conversion is a dry one. */
export function createTestServices(pictureWork?: Partial<MediaService & DrawingSurface>): ConversionServices {
  const services = createDryServices()
  return {
    ...services,
    dry: !pictureWork,
    media: { ...services.media, ...pictureWork },
    surface: { ...services.surface, ...pictureWork },
  }
}

/** A watch project without styles, for tests. */
export function createTestContext(input: Partial<ConversionInput> = {}): ConversionContext {
  return createConversionContext(createTestServices(), {
    profileType: 'watch',
    bitmapFonts: {},
    themeColors: [],
    stylePreviews: {},
    styleGroups: [],
    ...input,
  })
}

/** A watch project as the writer takes it, still without a scene. */
export const testFace: Omit<Face, 'scene'> = {
  settings: {
    profileType: 'watch',
    clockType: 'analog',
    width: 450,
    height: 450,
    previewTime: '10:08:32',
    stepGoal: 8000,
    bitmapFonts: {},
    customFonts: [],
    isCropped: true,
    stepGoalSyncToDevice: true,
  } as unknown as ProjectSettings,
  themeColors: [],
  stylePreviews: {},
  styleGroups: [],
  backgroundColor: blackColor,
  aodBackgroundColor: blackColor,
}
