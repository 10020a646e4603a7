/*
 * Shows the dialogs around plug-ins: their terms, their information and a view of their own. In
 * the stories with terms, pluginUrl is no address but tells the host how to answer: 'late' never
 * settles, 'none' gives a left, and a number gives the text repeated that many times.
 */
import terms from '../plugins/clockface/TermsOfService.txt?raw'
import type { Plugin } from '../share/types/plugin'
import { left, right } from '../share/util/either'
import { provideHost } from '../ui/desktop/hostMessages'
import { ExecutePluginDialog } from '../ui/dialogs/plugins/ExecutePluginDialog'
import { PluginEULADialog } from '../ui/dialogs/plugins/PluginEULADialog'
import { PluginInfoDialog } from '../ui/dialogs/plugins/PluginInfoDialog'
import { register } from '../ui/flow/plugins/extensions'
import type { PluginTermsOptions } from '../ui/store/dialogs'
import { WithFace } from './page/WithFace'

const onClose = () => {}

function showTerms(options: PluginTermsOptions) {
  provideHost({
    'pluggable:getTermsOfService': address =>
      address === 'late' ? new Promise(() => {}) : address === 'none' ? left('') : right(terms.repeat(Number(address))),
  })
  return (
    <WithFace>
      <PluginEULADialog options={options} onClose={onClose} />
    </WithFace>
  )
}
export const Question = () => showTerms({ pluginUrl: '1' })
export const Loading = () => showTerms({ pluginUrl: 'late' })
/**
 * Three plug-ins share one dialog: the first has no terms, the second has the text two thousand
 * times over, the third once.
 */
export const LongTermsToRead = () => showTerms({ pluginUrl: ['none', '2000', '1'], bottomOption: 'OK' })

/**
 * Only these two fields are filled in; the cast keeps the type checker quiet about the others.
 */
const plugin = { name: 'clockface', version: '1.0.0' } as Plugin
export const Information = () => (
  <WithFace>
    <PluginInfoDialog options={{ plugins: [plugin], hints: { TYPE: 'ClockFace', MODEL: 'Tall' } }} onClose={onClose} />
  </WithFace>
)

export function OwnView() {
  // Registered before the dialog is drawn, so the view is there when it is looked for. Each call
  // makes a new paragraph.
  register('showUI', 'story', () => Object.assign(document.createElement('p'), { textContent: 'A view of a plug-in' }))
  return (
    <WithFace>
      <ExecutePluginDialog options={undefined} onClose={onClose} />
    </WithFace>
  )
}
