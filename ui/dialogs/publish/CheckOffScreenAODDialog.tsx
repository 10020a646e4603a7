import { useEffect, useEffectEvent, useState } from 'react'
import { MAX_OPR_LIMIT } from '../../../share/constant/limits'
import { useOPRAnalysis } from '../../capture/LightViews'
import { ProcessingDialog } from '../../controls/dialog/ProcessingDialog'
import { getDateFormat } from '../../data/time/timeOfDay'
import { featureFlags } from '../../model/featureFlags'
import { type DialogProps, openDialog } from '../../store/dialogs'
import { togglePlayState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getComplicationCount } from '../../store/select/face'
import { getAODShape, getProfileType } from '../../store/select/settings'

/** Simulated seconds between two measurements before a run on a device, which is to begin soon. */
const OPR_CHECKING_INTERVAL = 3060
const MAX_COMPLICATION_COUNT = 8

/** Measures how much of the always-on screen is lit over a day, before the face leaves the editor. */
export function CheckOffScreenAODDialog({ options, onClose }: DialogProps<'CheckOffScreenAODDialog'>) {
  const { nextStep } = options
  const dispatch = useAppDispatch()
  const shape = useAppSelector(getAODShape)
  const profile = useAppSelector(getProfileType)
  const hasTooManySlots = useAppSelector(
    state => !!featureFlags.LIMIT_COMPLICATION_NUMBER && getComplicationCount(state) > MAX_COMPLICATION_COUNT,
  )
  const [tick, setTick] = useState(0)
  const warn = (msg: string) =>
    dispatch(openDialog('WarningDialog', { msg, size: 'medium', handleClose: isConfirmed => isConfirmed && onClose() }))

  const analysis = useOPRAnalysis({
    shape,
    interval: nextStep === 'build' ? undefined : OPR_CHECKING_INTERVAL,
    onProgress: setTick,
    // The run preview follows the same analysis, and takes it along when it is closed.
    onCancel: onClose,
    onResult({ type, value, maxOPRInfo }) {
      if (type !== 'onSuccess' || typeof value !== 'number') {
        console.error(type, `OPR checking fail : ${value}`)
        onClose()
        dispatch(openDialog('WarningDialog', { msg: UNCHECKED, size: 'medium' }))
      } else if (value <= MAX_OPR_LIMIT) {
        onClose()
        dispatch(openDialog(nextStep === 'build' ? 'BuildDialog' : 'ConnectedDeviceDialog'))
      } else if (maxOPRInfo) {
        const describe = profile === 'watch' ? getWatchfaceWarningMessage : getWarningMessage
        warn(describe(maxOPRInfo.secondAtMax, maxOPRInfo.maxValue))
      }
    },
  })
  const start = useEffectEvent(() => {
    dispatch(togglePlayState({ mode: 'pause' }))
    analysis.start()
  })
  const cancel = useEffectEvent(analysis.cancel)
  const refuse = useEffectEvent(() => warn(TOO_MANY_SLOTS))
  useEffect(() => {
    if (hasTooManySlots) {
      refuse()
      return
    }
    start()
    return () => void cancel()
  }, [hasTooManySlots])

  return (
    <ProcessingDialog
      titleText="Always-On-Display Check"
      contentsText={`Analyzing${shape === 'circle' ? ' on Circle Shape ' : ' '}`.trimEnd()}
      cancelable
      customTick={tick}
      onClose={onClose}
    />
  )
}

const UNCHECKED = 'The Always-on mode could not be checked. Please try again.'
const TOO_MANY_SLOTS =
  `A watch face can only contain ${MAX_COMPLICATION_COUNT} complication component.\n` +
  `Please make sure no more than ${MAX_COMPLICATION_COUNT} complication components is used in a watch face and try again.`

const getWatchfaceWarningMessage = describeLight('watch', 'a watch face', 'watch face')
const getWarningMessage = describeLight('device', 'a design', 'design')

function describeLight(device: string, one: string, name: string) {
  return (second: number, opr: number): string =>
    [
      `To conserve the ${device} battery in Always-on mode,`,
      `${one} should have less than ${MAX_OPR_LIMIT}% of pixels lit. `,
      `Currently, your ${name} has ${opr}% of pixels lit at ${getDateFormat(second, 'HH:mm')}.`,
      `Please make necessary changes to your Always-on ${name} to show fewer lit pixels.`,
    ].join('\n\n')
}
