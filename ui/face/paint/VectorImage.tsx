import { type SVGProps, type SyntheticEvent, useRef } from 'react'
import { loadable } from '../../desktop/files'
import { usePictureLoad } from '../loads'

const show = ({ currentTarget }: SyntheticEvent<SVGImageElement>) => currentTarget.style.removeProperty('display')
const hide = ({ currentTarget }: SyntheticEvent<SVGImageElement>) => currentTarget.style.setProperty('display', 'none')

/** A picture within a drawing, stretched to its size. One that can't be loaded is not there. */
export function VectorImage({ address, ...props }: SVGProps<SVGImageElement> & { address: string }) {
  const node = useRef<SVGImageElement>(null)
  usePictureLoad(node, address)
  return (
    <image ref={node} {...props} href={loadable(address)} preserveAspectRatio="none" onLoad={show} onError={hide} />
  )
}
