import type { ComponentProps, ReactNode } from 'react'
import { ContentsWithWarningIcon } from './Contents'
import { Popup } from './Popup'

type WarningProps = Pick<ComponentProps<typeof Popup>, 'size' | 'cancelable' | 'onClose'> & { message: ReactNode }

/** A question or message that a view opens by itself. Whoever has no view opens the "WarningDialog". */
export const Warning = ({ message, ...frame }: WarningProps) => (
  <Popup
    {...frame}
    isRisky={frame.cancelable}
    title="Warning"
    content={<ContentsWithWarningIcon message={message} />}
  />
)
