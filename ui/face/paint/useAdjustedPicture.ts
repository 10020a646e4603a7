import { useMemo } from 'react'
import { IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA } from '../../../share/constant/ipcMessages'
import type { AdjustmentColor } from '../../../share/types/color'
import { DefaultAdjustmentColor, isEqualHsla } from '../../../share/util/colors'
import { ipcInvoke } from '../../desktop/hostMessages'
import { useElementValue } from '../../store/hooks'
import { useLatestWork } from './useLatestWork'

const MAX_UPDATE_TIMEOUT = 300

export const toPictureUrl = (base64: string): string => `data:image/;charset=utf-8;base64,${base64}`

/**
 * The address of the picture in the hue, saturation and lightness that the designer set. Until the host has answered,
 * it is that of the picture itself.
 */
export function useAdjustedPicture(id: string, address: string | undefined, bytes?: Uint8Array): string | undefined {
  const adjustment = useElementValue(id, ({ categories }) => categories.image?.properties.adjustmentColor?.value)
  const order = useMemo(() => {
    const isAdjusted = address && adjustment && !isEqualHsla(adjustment, DefaultAdjustmentColor)
    return isAdjusted ? { source: bytes ?? address, adjustment } : undefined
  }, [address, bytes, adjustment])
  const png = useLatestWork(order, adjust, MAX_UPDATE_TIMEOUT)
  return png ? toPictureUrl(png) : address
}

const adjust = ({ source, adjustment }: { source: string | Uint8Array; adjustment: AdjustmentColor }) =>
  ipcInvoke(IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA, source, adjustment)
