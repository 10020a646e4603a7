import { ExternalLink } from 'lucide-react'
import { WebAddresses } from '../../share/constant/webAddresses'
import type { MenuEntry, Submenu } from '../controls/menu/menuLine'
import { openWebPage } from '../desktop/webPages'
import { featureFlags } from '../model/featureFlags'
import { type DialogName, openDialog } from '../store/dialogs'
import { getSoftwareVersionUpdateVisibility } from '../store/select/panels'
import { type Command, send } from './command'
import { editMenu } from './editCommands'
import { getFileMenu, quitCommand } from './projectCommands'
import { getProjectMenu } from './runCommands'
import { viewMenu } from './viewCommands'

const open = (name: string, dialog: DialogName): Command => ({ name, run: send(() => openDialog(dialog)) })

/** The command is missing where there is no address. */
const visit = (name: string, address: string): Command[] => (address ? [{ name, run: () => openWebPage(address) }] : [])

const tutorialCommands = featureFlags.LINK_TUTORIAL
  ? [
      ...visit('Community', WebAddresses.community),
      ...visit('Distribute', WebAddresses.distribute),
      ...visit('FAQ', WebAddresses.faq),
    ]
  : []

const aboutMenu: Submenu = {
  name: 'About',
  hasNews: getSoftwareVersionUpdateVisibility,
  subMenuInfos: [
    ...tutorialCommands,
    ...visit('User guide', WebAddresses.guide).map(command => ({ ...command, rightMenuIcon: ExternalLink })),
    open('Terms of service', 'TermsOfServiceDialog'),
    open('Open source licenses', 'OpenSourceDialog'),
    { ...open('Software version', 'AboutDialog'), hasNews: getSoftwareVersionUpdateVisibility },
  ],
}

/** The launcher offers these, too. */
export const launcherMenu: readonly MenuEntry[] = [aboutMenu, open('Preferences', 'PreferencesDialog'), quitCommand]

export const mainMenu: readonly MenuEntry[] = [
  { name: 'File', subMenuInfos: getFileMenu },
  { name: 'Edit', subMenuInfos: editMenu },
  { name: 'Project', subMenuInfos: getProjectMenu },
  { name: 'View', subMenuInfos: viewMenu },
  ...launcherMenu,
]
