import { DOMImplementation } from '@xmldom/xmldom'
import { type ConversionContext, type ConversionInput, createConversionContext, createDryServices } from './context'

/** A watch project without styles, for tests. */
export function createTestContext(input: Partial<ConversionInput> = {}): ConversionContext {
  const document = new DOMImplementation().createDocument(null, '') as unknown as XMLDocument
  return createConversionContext(createDryServices(document), {
    profileType: 'watch',
    bitmapFonts: {},
    themeColors: [],
    stylePreviews: {},
    styleGroups: [],
    ...input,
  })
}
