import { Component, type ReactNode, useEffect, useRef } from 'react'
import { ButtonTextSmall } from '../controls/Button'
import { classes } from '../controls/classes'
import { useAppSelector } from '../store/hooks'
import styles from './ErrorBoundary.module.css'

type ErrorBoundaryProps = {
  children: ReactNode
  className?: string
  /** Called in place of the note that stands where the view should be. */
  onFailure?: () => void
}

/** A view that can not be drawn takes no other along, so that the work can still be saved. The log tells the reason. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  static getDerivedStateFromError = () => ({ hasFailed: true })
  override state = { hasFailed: false }

  override componentDidCatch() {
    this.props.onFailure?.()
  }

  override render() {
    const { children, className, onFailure } = this.props
    if (!this.state.hasFailed) {
      return children
    }
    return onFailure ? null : <Failure className={className} onRetry={() => this.setState({ hasFailed: false })} />
  }
}

/** An undo can help, or another selection, so each change of the document is a new chance. */
function Failure({ className, onRetry }: { className?: string; onRetry: () => void }) {
  const document = useAppSelector(state => state.watchface.present)
  const failed = useRef(document)
  useEffect(() => {
    if (document !== failed.current) {
      onRetry()
    }
  })
  return (
    <div role="alert" className={classes(styles.failure, className)}>
      This part of the window can not be shown. Your work is still there.
      <ButtonTextSmall onClick={onRetry}>Try again</ButtonTextSmall>
    </div>
  )
}
