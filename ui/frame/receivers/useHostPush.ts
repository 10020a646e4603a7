import { useEffect, useEffectEvent } from 'react'
import type { HostPushes } from '../../../share/types/hostRequests'
import { onHostPush } from '../../desktop/hostMessages'

export function useHostPush<Channel extends keyof HostPushes>(
  channel: Channel,
  listener: (...args: Parameters<HostPushes[Channel]>) => void,
): void {
  const onPush = useEffectEvent(listener)
  useEffect(() => onHostPush(channel, (...args) => onPush(...args)), [channel])
}
