import sharp from 'sharp'
import { openImage } from '../host/media/openImage'
import { connectPage } from '../host/project/projectFixture'
import { getURLPath } from '../share/util/text'
import { type HostAnswers, provideHost } from '../ui/desktop/hostMessages'
import type { ConversionServices, DrawingSurface } from '../ui/wff/context'
import { hostMedia } from '../ui/wff/pageServices'

/** What a conversion needs on the command line: the host in the same process, and sharp in place of a canvas. */
export function createCommandServices(): ConversionServices {
  provideHost(connectPage().answers as HostAnswers)
  return { media: hostMedia, surface: { drawRing }, madePictures: new Map(), dry: false }
}

const drawRing: DrawingSurface['drawRing'] = async (address, { w, h }, angles) => {
  try {
    const { image, width, height } = await openImage(getURLPath(address))
    const png = await image.png().toBuffer()
    if (angles.length === 1 && width === w && height === h) {
      return png
    }
    const tick = `<image id="tick" x="${(w - width) / 2}" width="${width}" height="${height}" href="data:image/png;base64,${png.toString('base64')}"/>`
    const ticks = angles.map(angle => `<use href="#tick" transform="rotate(${angle} ${w / 2} ${h / 2})"/>`)
    const ring = `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}"><defs>${tick}</defs>${ticks.join('')}</svg>`
    return await sharp(Buffer.from(ring), { unlimited: true }).png().toBuffer()
  } catch {
    return undefined
  }
}
