/** Pages on the web that belong to the product. An empty address hides the links to it. */
export const WebAddresses = {
  guide: '',
  faq: '',
  community: '',
  download: '',
  releaseNotes: '',
  pluginDownload: '',
  /** XML that names the newest version for each system. */
  updateInformation: '',
  distribute: '',
  upload: 'https://play.google.com/console',
}
