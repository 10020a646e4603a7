import { useEffect } from 'react'
import { version } from '../../package.json'
import { type Either, isLeft, left, right } from '../../share/util/either'
import { getErrorMessage } from '../../share/util/errors'
import { getPlatform } from '../../share/util/platform'
import { readUpdateInformation } from '../desktop/webPages'
import { setVersionCheckRequired } from '../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { setSoftwareVersionAccessTime, setSoftwareVersionUpdateVisibility } from '../store/persistence'
import { shouldLatestVersionCheck } from '../store/select/editor'
import { getSoftwareVersionAccessTime } from '../store/select/panels'

const REQUEST_INTERVAL = 24 * 60 * 60 * 1000
/** Milliseconds in which the application can start undisturbed. */
const START_DELAY = 1000

/** Looks for a newer version once a day, and after an update. Where that is shown is up to others. */
export function useCheckForUpdateNotification(): void {
  const dispatch = useAppDispatch()
  const lastTime = useAppSelector(getSoftwareVersionAccessTime)
  const isRequired = useAppSelector(shouldLatestVersionCheck)
  useEffect(() => {
    const check = async () => {
      const answer = await shouldVersionUpdate(version)
      dispatch(setSoftwareVersionAccessTime(Date.now()))
      dispatch(setVersionCheckRequired(false))
      if (isLeft(answer)) {
        console.log(answer.left)
      } else {
        dispatch(setSoftwareVersionUpdateVisibility(answer.right))
      }
    }
    const isDue = isRequired || Date.now() - lastTime >= REQUEST_INTERVAL
    const timer = setTimeout(check, isDue ? START_DELAY : REQUEST_INTERVAL)
    return () => clearTimeout(timer)
  }, [dispatch, lastTime, isRequired])
}

async function shouldVersionUpdate(current: string): Promise<Either<boolean>> {
  try {
    const text = await readUpdateInformation()
    if (!text) {
      return right(false) // no address, nothing to ask
    }
    const published = getVersion(text)
    return isLeft(published) ? published : right(published.right.localeCompare(current, 'en', { numeric: true }) > 0)
  } catch (error) {
    return left(`failed to read the newest version. ${getErrorMessage(error)}`)
  }
}

const SYSTEMS = { win32: 'windows', darwin: 'macos', linux: 'linux' }

/** The version that is published for the running system. */
export function getVersion(xmlText: string): Either<string> {
  let parsed: Document
  try {
    parsed = new DOMParser().parseFromString(xmlText, 'application/xml')
  } catch (error) {
    return left(`failed to parse version. ${getErrorMessage(error)}`)
  }
  const [failure] = parsed.getElementsByTagName('parsererror')
  if (failure) {
    return left(`failed to parse version. ${failure.textContent}`)
  }
  const [information] = parsed.getElementsByTagName('information')
  const platforms = [...(information?.getElementsByTagName('platform') ?? [])]
  if (platforms.length === 0) {
    return left(`failed to get platform data from parsed xml. ${xmlText}`)
  }
  const own = platforms.find(platform => platform.getAttribute('os') === getSystem())
  const published = own?.getElementsByTagName('version')[0]?.textContent?.trim()
  return published ? right(published) : left(`failed to version from parsed data, ${own?.outerHTML ?? xmlText}`)
}

const getSystem = (): string | undefined => SYSTEMS[getPlatform() as keyof typeof SYSTEMS]
