import '@fontsource-variable/inter/opsz.css'
import '@fontsource/roboto/400.css'
import './controls/tokens.css'
import './controls/base.css'
import { Environment } from '../share/constant/environment'
import titleBar from './frame/TitleBar.module.css'

// The window has its colours and its title before all that works in it is read.
const bar = document.createElement('header')
bar.className = titleBar.bar ?? ''
bar.textContent = Environment.packageName
document.getElementById('root')?.append(bar)

const start = () => void import('./application')
if (document.hidden) {
  start() // no frame comes that could be waited for
} else {
  requestAnimationFrame(() => setTimeout(start))
}
