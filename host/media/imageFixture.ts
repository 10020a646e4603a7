import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { encode } from 'bmp-ts'
import sharp, { type Sharp } from 'sharp'

/** A plain picture whose upper half is red and whose lower half is blue. */
export function drawImage(width: number, height: number): Sharp {
  const lower = {
    input: Buffer.from(
      `<svg width="${width}" height="${height / 2}"><rect width="100%" height="100%" fill="blue"/></svg>`,
    ),
  }
  return sharp({ create: { width, height, channels: 3, background: 'red' } }).composite([
    { ...lower, gravity: 'south' },
  ])
}

/** The delays in milliseconds make the frames; each has a grey of its own. */
export async function drawAnimation(format: 'gif' | 'webp', delay: number[]): Promise<Buffer> {
  const frames = delay.map((_, index) => {
    const background = { r: index * 60, g: index * 60, b: index * 60 }
    return sharp({ create: { width: 30, height: 20, channels: 3, background } })
      .png()
      .toBuffer()
  })
  return sharp(await Promise.all(frames), { join: { animated: true } })
    [format]({ delay, loop: 0 })
    .toBuffer()
}

/** A BMP of one colour, with 24 bits a pixel. */
export function encodeBmp(width: number, height: number, [red = 0, green = 0, blue = 0]: number[]): Buffer {
  const data = Buffer.alloc(width * height * 4)
  for (let at = 0; at < data.length; at += 4) {
    data.set([255, blue, green, red], at)
  }
  return encode({ data, width, height, bitPP: 24 } as never).data
}

/** Writes images as designers have them on their disks, with some broken ones. Gives the names. */
export async function writeOddImages(folder: string): Promise<string[]> {
  const photo = await drawImage(3000, 1500).jpeg().toBuffer()
  const images: Record<string, Buffer> = {
    'drawing.bmp': encodeBmp(40, 30, [200, 100, 50]),
    'print.jpg': await drawImage(60, 40).toColourspace('cmyk').jpeg().toBuffer(),
    'photo.jpg': await sharp(photo).withMetadata({ orientation: 6 }).toBuffer(),
    'spinner.gif': await drawAnimation('gif', [0, 50, 70]),
    'steam.webp': await drawAnimation('webp', [40, 40]),
    'still.gif': await drawImage(20, 20).gif().toBuffer(),
    'LOGO.PNG': await drawImage(64, 64).png().toBuffer(),
    'plain.png': await drawImage(64, 64).png().toBuffer(),
    'really a jpeg.png': await drawImage(50, 50).jpeg().toBuffer(),
    'empty.png': Buffer.alloc(0),
    'cut off.jpg': photo.subarray(0, photo.length / 2),
    'notes.png': Buffer.from('not an image'),
  }
  for (const [name, content] of Object.entries(images)) {
    await writeFile(path.join(folder, name), content)
  }
  return Object.keys(images)
}
