import { copyFile, mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import sharp from 'sharp'
import { encodeReply } from '../host/desktop/encodeReply'
import { allowFiles } from '../host/desktop/readableFiles'
import { drawImage } from '../host/media/imageFixture'
import { connectPage, createProjectFolders } from '../host/project/projectFixture'
import * as channel from '../share/constant/ipcMessages'
import { runSomeAtOnce } from '../share/util/someAtOnce'
import { type Report, timeOf } from './measure'

const ROUNDS = 1
const IMAGES = 300
const SIDE = 2250

/** An import of many images beside sharp alone, and the host's answers while it adjusts a large image. */
export default async function measureMedia(report: Report): Promise<void> {
  const { root, remove } = await createProjectFolders()
  const { ask } = connectPage()
  await ask(channel.IPC_MESSAGE_SET_PROJECT_NAME, { projectName: 'Face', isSaveAs: false })
  const images = await writeImages(path.join(root, 'images'))
  await mkdir(path.join(root, 'alone'))
  const files = Object.fromEntries(images.map(file => [file, { path: file, name: `olz_${path.basename(file)}` }]))
  const imports = { application: [] as number[], alone: [] as number[] }
  for (let round = 0; round <= ROUNDS; round++) {
    const times = {
      application: await timeOf(() => ask(channel.IPC_MESSAGE_COPY_FILES, files)),
      alone: await timeOf(() => runSomeAtOnce(images, file => convertAlone(file, path.join(root, 'alone')))),
    }
    if (round === 0) {
      continue // for practice
    }
    imports.application.push(times.application)
    imports.alone.push(times.alone)
  }
  report(`${IMAGES} images are converted alone`, imports.alone)
  report(`${IMAGES} images are imported`, imports.application, { times: 1.2, of: imports.alone })

  const picture = path.join(root, 'picture.png')
  await sharp('art/image/background_sunburst.svg', { density: 360 }).resize(SIDE, SIDE).png().toFile(picture)
  allowFiles([picture])
  // The first adjustment doesn't count: when started from here, its thread first compiles its own source.
  await ask(channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA, picture, { h: 0, s: 5, l: 0, a: 100 })
  const adjustments: number[] = []
  const answers: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const adjustment = { h: round + 1, s: 5, l: -5, a: 90 }
    const adjust = async () =>
      encodeReply(0, await ask(channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA, picture, adjustment))
    answers.push(...(await watchAnswers(async () => adjustments.push(await timeOf(adjust)))))
  }
  const idle = await watchAnswers(() => sleep(ROUNDS * 500))
  report(`the colours of ${SIDE} by ${SIDE} pixels are adjusted`, adjustments)
  report('another request at rest', idle)
  report('another request while colours are adjusted', answers, { longest: 20 })
  await remove()

  async function watchAnswers(work: () => Promise<unknown>): Promise<number[]> {
    const times: number[] = []
    let isDone = false
    const end = work().finally(() => {
      isDone = true
    })
    while (!isDone) {
      const due = performance.now() + 2
      await sleep(2)
      await ask(channel.IPC_MESSAGE_CHECK_FILE_EXISTENCE, picture)
      times.push(performance.now() - due)
    }
    await end
    return times
  }
}

/** Writes images of which a third each is copied, converted and scaled down. */
export async function writeImages(folder: string): Promise<string[]> {
  await mkdir(folder)
  const contents = {
    png: await drawNoise(450).png().toBuffer(),
    webp: await drawNoise(450).webp().toBuffer(),
    jpg: await drawImage(3000, 2000).jpeg().toBuffer(),
  }
  const kinds = Object.entries(contents)
  return Promise.all(
    Array.from({ length: IMAGES }, async (_, index) => {
      const [extension = '', content = ''] = kinds[index % kinds.length] ?? []
      const file = path.join(folder, `${index}.${extension}`)
      await writeFile(file, content)
      return file
    }),
  )
}

async function convertAlone(file: string, folder: string): Promise<void> {
  const { name, ext } = path.parse(file)
  const image = sharp(file, { autoOrient: true })
  const { width } = await image.metadata()
  if (ext === '.png') {
    await copyFile(file, path.join(folder, `${name}.png`))
  } else if (width > SIDE) {
    await image
      .resize(SIDE)
      .jpeg({ quality: 92 })
      .toFile(path.join(folder, `${name}.jpg`))
  } else {
    await image.png().toFile(path.join(folder, `${name}.png`))
  }
}

/** Noise has many colours like a photo, which neither side can guess. */
function drawNoise(side: number) {
  const noise = { type: 'gaussian', mean: 128, sigma: 20 } as const
  const color = Buffer.from(
    `<svg width="${side}" height="${side}"><defs><linearGradient id="a"><stop stop-color="orange"/><stop offset="1" stop-color="navy"/></linearGradient></defs><rect width="100%" height="100%" fill="url(#a)" fill-opacity=".6"/></svg>`,
  )
  return sharp({ create: { width: side, height: side, channels: 3, background: 'grey', noise } }).composite([
    { input: color },
  ])
}
