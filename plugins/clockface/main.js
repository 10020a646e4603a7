/** The sizes of phone faces that a new project can have. */
const SIZES = [
  { name: 'Square', width: 1080, height: 1080 },
  { name: 'Tall', width: 1080, height: 2160 },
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
