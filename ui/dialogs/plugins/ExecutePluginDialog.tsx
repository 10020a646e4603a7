/*
 * Opens a popup with an empty frame, asks the plug-in for its view and puts that into the frame.
 */
import { useEffect, useRef } from 'react'
import { Popup } from '../../controls/dialog/Popup'
import { executeSerial } from '../../flow/plugins/extensions'
import type { DialogProps } from '../../store/dialogs'

/** A frame for a view that a plug-in draws by itself. */
export function ExecutePluginDialog({ onClose }: DialogProps<'ExecutePluginDialog'>) {
  return <Popup title="Manage Plugins" size="medium" draggable content={<PluginView />} onClose={onClose} />
}

function PluginView() {
  const frame = useRef<HTMLDivElement>(null)
  useEffect(() => {
    // There may be no promise at all, or one without a view; the frame then stays empty. It can
    // also be gone by the time the view arrives, hence the check of current.
    executeSerial('showUI')
      ?.then(view => view && frame.current?.replaceChildren(view as Node))
      .catch(error => console.error('a plug-in failed at "showUI":', error))
  }, [])
  return <div id="show-UI" ref={frame} />
}
