import { openStory } from './openStory'

// node scripts/run.mjs scripts/storyPicture.ts TitleBar/WithoutProject picture.png [light] [1280x1024] [face=…]
const [story = '', output = 'story.png', ...wishes] = process.argv.slice(2)
const [width, height] =
  wishes
    .find(wish => /^\d+x\d+$/.test(wish))
    ?.split('x')
    .map(Number) ?? []
const search = wishes.filter(wish => wish.includes('=')).join('&')
const { page, stop } = await openStory(story, { isLight: wishes.includes('light'), width, height, search })
await page.screenshot({ path: output })
await stop()
process.exit(0)
