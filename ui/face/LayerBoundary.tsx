import { Component, type ReactNode, useEffect, useRef } from 'react'
import { useElement } from '../store/hooks'

type LayerBoundaryProps = { id: string; children: ReactNode }

/** A layer that can not be drawn, such as one of a damaged file, takes no other along. The log tells the reason. */
export class LayerBoundary extends Component<LayerBoundaryProps, { hasFailed: boolean }> {
  static getDerivedStateFromError = () => ({ hasFailed: true })
  override state = { hasFailed: false }

  override render() {
    const { id, children } = this.props
    return this.state.hasFailed ? <Missing id={id} onRetry={() => this.setState({ hasFailed: false })} /> : children
  }
}

/** Stands for a layer that can't be drawn. Each change of the layer is a new chance. */
function Missing({ id, onRetry }: { id: string; onRetry: () => void }) {
  const element = useElement(id)
  const failed = useRef(element)
  useEffect(() => {
    if (element !== failed.current) {
      onRetry()
    }
  })
  return null
}
