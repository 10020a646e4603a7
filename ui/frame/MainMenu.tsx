import { Menu } from 'lucide-react'
import { IconButton } from '../controls/Button'
import { classes } from '../controls/classes'
import { CustomMenu } from '../controls/menu/CustomMenu'
import type { MenuInfos } from '../controls/menu/menuLine'
import { unfocusable } from '../controls/unfocusable'
import { useAppSelector } from '../store/hooks'
import { getSoftwareVersionUpdateVisibility } from '../store/select/panels'
import styles from './MainMenu.module.css'

type MainMenuProps = {
  /** `mainMenu` in the editor, `launcherMenu` in the launcher. */
  menuInfos: MenuInfos
  /** The keys belong to the canvas. */
  isNearCanvas?: boolean
}

export function MainMenu({ menuInfos, isNearCanvas }: MainMenuProps) {
  const hasNews = useAppSelector(getSoftwareVersionUpdateVisibility)
  return (
    <CustomMenu
      menuInfos={menuInfos}
      button={
        <IconButton label="Open Main Menu" size="large" className={styles.button} {...(isNearCanvas && unfocusable)}>
          <Menu className="icon s20" />
          {hasNews && <span className={classes('dot', styles.news)} />}
        </IconButton>
      }
    />
  )
}
