import { useSyncExternalStore } from 'react'
import { DWF_LATEST_VERSION, getMinSDKVersion } from '../../../share/constant/formatVersions'
import type { XmlConversionResult } from '../../../share/types/xmlConversion'
import { useAppStore } from '../../store/hooks'
import type { AppStore } from '../../store/rootReducer'
import { convertXml, type Face } from '../../wff/convertXml'
import { getVersionNewFeatures, type VersionFeature } from '../../wff/formatVersion'
import { createPageServices } from '../../wff/pageServices'
import { getFace } from './convertFace'

type LiveConversion = {
  subscribe: (listener: () => void) => () => void
  getResult: () => XmlConversionResult | undefined
}
const conversions = new WeakMap<AppStore, LiveConversion>()

/** The written document, while someone looks: it is made once for all of them, anew whenever the face has changed. */
function getLiveConversion(store: AppStore): LiveConversion {
  const known = conversions.get(store)
  if (known) {
    return known
  }
  const listeners = new Set<() => void>()
  let converted: Face | undefined
  let result: XmlConversionResult | undefined
  let stop: (() => void) | undefined
  let isWaiting = false

  const follow = () => {
    const face = getFace(store.getState())
    if (isWaiting || (converted && isSameFace(face, converted))) {
      return
    }
    converted = face
    isWaiting = true
    convertXml(createPageServices({ dry: true }), face)
      .then(answer => {
        result = answer
      })
      .catch(error => console.error('failed to convert the face:', error))
      .finally(() => {
        isWaiting = false
        for (const listener of listeners) {
          listener()
        }
        if (stop) {
          // The face may have changed meanwhile.
          follow()
        }
      })
  }
  const conversion: LiveConversion = {
    subscribe(listener) {
      listeners.add(listener)
      if (!stop) {
        stop = store.subscribe(follow)
        follow()
      }
      return () => {
        listeners.delete(listener)
        if (listeners.size === 0) {
          stop?.()
          stop = undefined
        }
      }
    },
    getResult: () => result,
  }
  conversions.set(store, conversion)
  return conversion
}

const isSameFace = (one: Face, other: Face): boolean =>
  (Object.keys(one) as (keyof Face)[]).every(key => key === 'stylePreviews' || one[key] === other[key])

/** Undefined before the first conversion has ended. */
export function useConvertXmlHook(): XmlConversionResult | undefined {
  const { subscribe, getResult } = getLiveConversion(useAppStore())
  return useSyncExternalStore(subscribe, getResult)
}

export function useDWFVersionHook(): number {
  return Number(useConvertXmlHook()?.xmlVersion ?? DWF_LATEST_VERSION)
}

/** The lowest level of the platform on which the face runs. */
export function useMinSDKVersionHook(): number | undefined {
  return getMinSDKVersion(useDWFVersionHook())
}

const NO_FEATURES: readonly VersionFeature[] = []
const features = new WeakMap<XmlConversionResult, readonly VersionFeature[]>()

/** Features of the format's latest version that the face uses. */
export function useFeaturesHook(): readonly VersionFeature[] {
  const result = useConvertXmlHook()
  if (!result) {
    return NO_FEATURES
  }
  const known = features.get(result) ?? getVersionNewFeatures(result.xml)
  features.set(result, known)
  return known
}
