import type { Element } from '../../../share/types/element'
import { getFileName } from '../../../share/util/fileTypes'
import { runSomeAtOnce } from '../../../share/util/someAtOnce'
import type { ConversionContext } from '../context'
import { listOrders } from './listOrders'
import { getOrderKey, type PictureOrder, type ReadyPicture } from './pictureOrders'

/**
 * Makes all pictures that the scene needs, a few at a time, so that the converters find them ready and order never
 * depends on speed. What an earlier conversion has made is taken again while its file is there.
 */
export async function preparePictures(context: ConversionContext, scene: Element): Promise<void> {
  if (context.dry) {
    return
  }
  const orders = new Map(listOrders(context, scene).map(order => [getOrderKey(order), order]))
  const made = [...orders.keys()].map(key => context.madePictures.get(key)?.path)
  const sources = [...orders.values()].flatMap(({ path, firstFrame }) => [path, firstFrame?.known])
  const files = [...new Set([...made, ...sources])].filter(file => !!file)
  const missing = new Set(files.length > 0 ? await context.media.findMissing(files as string[]) : [])
  for (const path of new Set([...orders.values()].map(order => order.path))) {
    if (missing.has(path)) {
      context.leftOut.push(`the picture "${getFileName(path)}", whose file is missing`)
    }
  }
  await runSomeAtOnce(orders, async ([key, order]) => {
    const known = context.madePictures.get(key)
    const picture = known && !missing.has(known.path) ? known : await makePicture(context, order, missing)
    context.pictures.set(key, picture)
    if (!missing.has(order.path)) {
      context.madePictures.set(key, picture)
    }
  })
}

async function makePicture(
  context: ConversionContext,
  order: PictureOrder,
  missing: ReadonlySet<string>,
): Promise<ReadyPicture> {
  const { media, surface } = context
  const { firstFrame, ring, trim, adjustment } = order
  if (firstFrame?.known && !missing.has(firstFrame.known)) {
    return { path: firstFrame.known }
  }
  if (missing.has(order.path)) {
    return { path: firstFrame || ring ? '' : order.path }
  }

  let { path } = order
  if (firstFrame) {
    return { path: (await media.createThumbnail(path, firstFrame.size)) ?? '' }
  }
  if (ring) {
    const png = await surface.drawRing(path, ring.size, ring.angles)
    path = (png && (await media.save('Index', png))) ?? ''
    if (!path) {
      return { path }
    }
  }
  const trimmed = trim && (await media.trim(path, trim))
  path = trimmed?.destPath ?? path
  return {
    path: (adjustment && (await media.recolor(path, adjustment))) ?? path,
    ...(trimmed?.destPath && { trimmed }),
  }
}
