import { type SVGProps, type SyntheticEvent, useEffect, useRef } from 'react'
import { loadable } from '../../desktop/files'
import { useSurface } from '../surface'

const show = ({ currentTarget }: SyntheticEvent<SVGImageElement>) => currentTarget.style.removeProperty('display')
const hide = ({ currentTarget }: SyntheticEvent<SVGImageElement>) => currentTarget.style.setProperty('display', 'none')

/** A picture within a drawing, stretched to its size. A picture that can't be loaded is left out. */
export function VectorImage({ address, ...props }: SVGProps<SVGImageElement> & { address: string }) {
  const node = useRef<SVGImageElement>(null)
  const { loads } = useSurface()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another address is another picture
  useEffect(() => {
    // A picture of the surface waits until this one can be painted.
    if (loads && node.current) {
      loads.add((node.current as SVGImageElement & { decode: () => Promise<void> }).decode())
    }
  }, [loads, address])
  return (
    <image ref={node} {...props} href={loadable(address)} preserveAspectRatio="none" onLoad={show} onError={hide} />
  )
}
