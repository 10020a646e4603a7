import { ArrowLeft, ChevronLeft, ChevronRight } from 'lucide-react'
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { IconButton } from '../../../controls/Button'
import { classes } from '../../../controls/classes'
import { isFrameless } from '../../../desktop/windows'
import { getClipPath } from '../../../face/clipPath'
import { FacePreview } from '../../../face/FacePreview'
import { useAppSelector } from '../../../store/hooks'
import { isAodMode } from '../../../store/select/face'
import { getProjectHeight, getProjectWidth } from '../../../store/select/settings'
import { variables } from '../../../store/variables'
import { usePreviewShapes } from '../usePreviewShapes'
import { drawBurnInMap } from './burnIn'
import classicWatch from './classicWatch.svg'
import modernWatch from './modernWatch.svg'
import styles from './PreviewWindow.module.css'
import type { BurnIn, Preview } from './usePreview'
import { getWindowSize } from './windowSize'

type PreviewStageProps = {
  preview: Preview
  /** Below the face. */
  children: ReactNode
}

/** The face as it runs, alone or in a watch; or the map of what it would burn into the screen. */
export function PreviewStage({ preview, children }: PreviewStageProps) {
  const { burnIn, isOnDevice } = preview
  const isAlwaysOn = useAppSelector(isAodMode)
  const stage = useRef<HTMLElement>(null)
  const zoom = useZoom(stage)
  return (
    <main ref={stage} className={classes(styles.stage, isAlwaysOn && styles.alwaysOn)}>
      <div className={styles.above}>
        {burnIn ? <Legend {...preview} /> : isOnDevice && <b>{getWatch(preview).name}</b>}
      </div>
      <div className={styles.face} style={{ zoom }}>
        {burnIn ? <BurnInMap {...burnIn} /> : isOnDevice ? <OnWatch {...preview} /> : <Face {...preview} />}
      </div>
      <div className={styles.below}>{children}</div>
    </main>
  )
}

/** The zoom follows the window, which the host makes smaller on a smaller display. */
function useZoom(stage: { current: HTMLElement | null }): number {
  const width = useAppSelector(getProjectWidth)
  const height = useAppSelector(getProjectHeight)
  const [zoom, setZoom] = useState(1)
  useLayoutEffect(() => {
    const child = stage.current?.ownerDocument.defaultView
    const adapt = () => {
      // The title bar counts, also where the system draws it above the page.
      const titleBar = isFrameless() ? 0 : variables.titleBarHeight
      const available = { width: child?.innerWidth ?? 0, height: (child?.innerHeight ?? 0) + titleBar }
      setZoom(getWindowSize({ width, height }, available).zoom)
    }
    adapt()
    child?.addEventListener('resize', adapt)
    return () => child?.removeEventListener('resize', adapt)
  }, [stage, width, height])
  return zoom
}

function Face({ moment, playbacks }: Preview) {
  const shapes = usePreviewShapes()
  return (
    <div className={shapes.deviceShape === 'circle' ? styles.roundEdge : styles.edge}>
      <FacePreview {...shapes} moment={moment} playbacks={playbacks} isTappable />
    </div>
  )
}

const WATCHES = [
  { name: 'Classic Watch', picture: classicWatch },
  { name: 'Modern Watch', picture: modernWatch },
] as const
const getWatch = ({ deviceIndex }: Pick<Preview, 'deviceIndex'>) => WATCHES[deviceIndex] ?? WATCHES[0]
const FACE_WIDTH = 220

function OnWatch({ deviceIndex, setDeviceIndex }: Preview) {
  const turn = (by: number) => setDeviceIndex((deviceIndex + by + WATCHES.length) % WATCHES.length)
  return (
    <>
      <IconButton label="Previous" size="large" onClick={() => turn(-1)}>
        <ChevronLeft className="icon s20" />
      </IconButton>
      <div className={styles.watch}>
        <img alt="" src={getWatch({ deviceIndex }).picture} />
        <FacePreview width={FACE_WIDTH} {...usePreviewShapes()} isTappable />
      </div>
      <IconButton label="Next" size="large" onClick={() => turn(1)}>
        <ChevronRight className="icon s20" />
      </IconButton>
    </>
  )
}

const Legend = ({ setBurnIn }: Preview) => (
  <div className={styles.plate}>
    <IconButton label="Back button" onClick={() => setBurnIn(undefined)}>
      <ArrowLeft className="icon" />
    </IconButton>
    <b>Burn in Map</b>
    <span className={styles.good}>Good</span>
    <span className={styles.normal}>Normal</span>
    <span className={styles.bad}>Bad</span>
  </div>
)

function BurnInMap({ map, checkCount }: BurnIn) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const width = useAppSelector(getProjectWidth)
  const height = useAppSelector(getProjectHeight)
  const { deviceShape } = usePreviewShapes()
  useEffect(() => {
    const surface = canvas.current?.getContext('2d')
    if (surface && map.length === width * height) {
      const picture = surface.createImageData(width, height)
      drawBurnInMap(picture.data, map, checkCount)
      surface.putImageData(picture, 0, 0)
    }
  }, [map, checkCount, width, height])
  return <canvas ref={canvas} width={width} height={height} style={{ clipPath: getClipPath(deviceShape, width) }} />
}
