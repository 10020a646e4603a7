import { Menu } from 'lucide-react'
import { IconButton } from '../controls/Button'
import { classes } from '../controls/classes'
import { CustomMenu } from '../controls/menu/CustomMenu'
import type { MenuInfos } from '../controls/menu/menuLine'
import { useAppSelector } from '../store/hooks'
import { getSoftwareVersionUpdateVisibility } from '../store/select/panels'
import styles from './MainMenu.module.css'

type MainMenuProps = {
  /** `mainMenu` in the editor, `launcherMenu` in the launcher. */
  menuInfos: MenuInfos
}

export function MainMenu({ menuInfos }: MainMenuProps) {
  const hasNews = useAppSelector(getSoftwareVersionUpdateVisibility)
  return (
    <CustomMenu
      menuInfos={menuInfos}
      button={
        <IconButton
          label="Open Main Menu"
          aria-description={hasNews ? 'New' : undefined}
          size="large"
          className={styles.button}
        >
          <Menu className="icon s20" />
          {hasNews && <span className={classes('dot', styles.news)} />}
        </IconButton>
      }
    />
  )
}
