import { openProject, saveProject } from '../store/projects'
import { OpenProjectShortcut, SaveProjectShortcut } from '../store/shortcutRecords'
import type { Command } from './command'

export const openCommand: Command = { shortcut: OpenProjectShortcut, run: ({ dispatch }) => dispatch(openProject()) }

export const saveCommand: Command = { shortcut: SaveProjectShortcut, run: ({ dispatch }) => dispatch(saveProject()) }
