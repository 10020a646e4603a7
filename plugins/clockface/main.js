/** The sizes of phone faces that a new project can have. At half its size, each can be seen whole on a small screen. */
const SIZES = [
  { name: 'Square', width: 1080, height: 1080 },
  { name: 'Tall', width: 540, height: 1080 },
]

const getId = ({ name }) => `clockface-${name}`

export function init() {
  for (const size of SIZES) {
    olzSetting.addSettingBucket({
      ...size,
      id: getId(size),
      pluginName: 'clockface',
      profile: 'mobile',
      shape: 'rectangle',
      hints: { TYPE: 'ClockFace', DISPLAY_TYPE: 'Clock face', MODEL: size.name },
    })
  }
}

export function deinit() {
  for (const size of SIZES) {
    olzSetting.removeSettingBucket(getId(size))
  }
}
