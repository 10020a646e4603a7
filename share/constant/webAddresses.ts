/** Pages on the web that belong to the product. An empty address hides the links to it. */
export const WebAddresses = {
  guide: '',
  faq: '',
  community: '',
  download: '',
  releaseNotes: '',
  pluginDownload: '',
  /** The address of an XML file that names the newest version for each system. */
  updateInformation: '',
  distribute: '',
  /** Guides to let a phone be debugged, and to reach a device without a cable. */
  enableDebugging: 'https://developer.android.com/studio/debug/dev-options',
  connectByWifi: 'https://developer.android.com/studio/run/device#wireless',
  upload: 'https://play.google.com/console',
}
