import { useId } from 'react'
import { getPlacement } from '../model/geometry/elementMatrices'
import { useAppStore, useElementValue } from '../store/hooks'
import { ElementContent } from './ElementContent'
import { getStoreMoment } from './moment'
import paint from './paint/paint.module.css'
import { SurfaceContext, useSame } from './surface'
import { NOTHING_AROUND } from './values/surroundings'

/** One element in one of its styles, without its place, turn and data. Texts are white and straight. */
export function FaceElement({ id, styleIndex }: { id: string; styleIndex: number }) {
  const type = useElementValue(id, element => element.type)
  const { width, height } = useElementValue(id, getPlacement)
  const store = useAppStore()
  const moment = getStoreMoment(store)
  const surface = useSame({ store, moment, id: useId(), isAlwaysOn: false, isStored: true, isAlone: true, styleIndex })
  return (
    <SurfaceContext value={surface}>
      <div className={paint.alone} style={{ width, height }}>
        <ElementContent id={id} type={type} around={NOTHING_AROUND} />
      </div>
    </SurfaceContext>
  )
}
