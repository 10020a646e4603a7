import { Fragment } from 'react'
import { DWF_LATEST_VERSION } from '../../../share/constant/formatVersions'
import { WebAddresses } from '../../../share/constant/webAddresses'
import type { MemoryFootprintResult } from '../../../share/types/pluginCode'
import { getErrorMessage } from '../../../share/util/errors'
import { LinkButton } from '../../controls/Button'
import { ContentsWithCompleteIcon, ContentsWithErrorIcon } from '../../controls/dialog/Contents'
import { Hint } from '../../controls/Hint'
import { DWF_FEATURE_DESC } from '../../data/newFeatures'
import { openWebPage } from '../../desktop/webPages'
import { useFeaturesHook, useMinSDKVersionHook } from '../../flow/publish/liveConversion'
import styles from './Diagnosis.module.css'

/** The memory that the face takes, which a plug-in measures, and the watches that can show it. */
export function Diagnosis({ result }: { result?: MemoryFootprintResult }) {
  if (result?.error) {
    // Plug-ins also hand on the error that they have caught.
    const text = getErrorMessage(result.error)
    return <ContentsWithErrorIcon message={<strong className={styles.failure}>{text}</strong>} />
  }
  return (
    <>
      <h3 className={styles.heading}>
        Memory usage
        <Hint text="Normal and Always on mode is equivalent to Interactive and ambient mode." align="start" />
      </h3>
      {result ? <Figures figures={result.memoryFootprint ?? []} /> : <GetPlugin />}
      <h3 className={styles.heading}>Version</h3>
      <Version />
    </>
  )
}

function Figures({ figures }: { figures: NonNullable<MemoryFootprintResult['memoryFootprint']> }) {
  const Message = figures.some(({ hasExceeded }) => hasExceeded) ? ContentsWithErrorIcon : ContentsWithCompleteIcon
  const lines = figures.map(({ type, currentMemory, limit, hasExceeded }) => (
    <Fragment key={type}>
      <span>{type}</span>
      <span>
        : <strong className={hasExceeded ? styles.exceeded : undefined}>{currentMemory} </strong>
        {limit}
      </span>
    </Fragment>
  ))
  return <Message message={<span className={styles.figures}>{lines}</span>} />
}

function GetPlugin() {
  const words = 'install Memory Usages Plugin'
  return (
    <p>
      To check memory usage for this watch face,{' '}
      {WebAddresses.pluginDownload ? (
        <LinkButton onClick={() => openWebPage(WebAddresses.pluginDownload)}>{words}</LinkButton>
      ) : (
        words
      )}
    </p>
  )
}

function Version() {
  const level = useMinSDKVersionHook()
  const features = useFeaturesHook()
  return (
    <>
      <p>
        Current project requires Min SDK Version: {level} (Android API {level}+)
        {features.length > 0 && ' and includes the following new features'}.
      </p>
      <dl className={styles.features}>
        {features
          .map(name => DWF_FEATURE_DESC[name])
          .filter(({ dwfVersion }) => dwfVersion === DWF_LATEST_VERSION)
          .map(({ title, content }) => (
            <div key={title}>
              <dt>{title}</dt>
              <dd>{content}</dd>
            </div>
          ))}
      </dl>
    </>
  )
}
