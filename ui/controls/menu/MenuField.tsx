import { ChevronDown } from 'lucide-react'
import type { ComponentProps, CSSProperties } from 'react'
import listStyles from '../list/SelectList.module.css'
import { CustomMenu } from './CustomMenu'
import type { MenuInfos } from './menuLine'

type MenuFieldProps = {
  /** The current choice. */
  text: string
  /** The name for screen readers. */
  label: string
  menuInfos: MenuInfos
  align?: ComponentProps<typeof CustomMenu>['align']
  style?: CSSProperties
}

/** A field for a choice that is made in a menu, because some of its options lie in further ones. */
export const MenuField = ({ text, label, menuInfos, align, style }: MenuFieldProps) => (
  <CustomMenu
    menuInfos={menuInfos}
    align={align}
    opensByArrows
    button={
      <button type="button" aria-label={`${label}: ${text}`} className={listStyles.field} style={style}>
        <span>{text}</span>
        <ChevronDown className="icon s12" />
      </button>
    }
  />
)
