import {
  Calendar,
  Circle,
  CircleDashed,
  Clock10,
  Donut,
  Ellipsis,
  Film,
  ImageIcon,
  ImagePlay,
  Loader,
  type LucideIcon,
  Shapes,
  Square,
  SquareRoundCorner,
  Type,
} from 'lucide-react'
import type { DrawType, TimeFormat } from '../../share/types/element'
import { Digits, HourHand } from '../controls/icons/clockParts'
import { SlotEdge, SlotLargeBox, SlotLine, SlotSmallBox } from '../controls/icons/slots'
import type { MenuEntry, Submenu } from '../controls/menu/menuLine'
import { featureFlags } from '../model/featureFlags'
import type { Component } from '../model/profiles'
import { createDefaultAnalogClock } from '../store/defaultAnalogClock'
import { openDialog } from '../store/dialogs'
import type { RootState } from '../store/rootReducer'
import { canAddComplicationSlotGroup } from '../store/select/complicationData'
import { getSupportedComponents } from '../store/select/plugins'
import * as keys from '../store/shortcutRecords'
import {
  addColon,
  addComplicationSlot,
  addComplicationSlotGroup,
  addDate,
  addDigitalClock,
  addProgressBar,
  addShape,
  addText,
} from '../store/watchface/newLayers'
import { addChosenImages } from './chooseMedia'
import { type Command, edit, send } from './command'

const textCommand: Command = {
  name: 'Text',
  shortcut: keys.AddTextShortcut,
  leftMenuIcon: Type,
  run: edit(addText),
}
const imageCommand: Command = {
  name: 'Image',
  shortcut: keys.AddImageShortcut,
  leftMenuIcon: ImageIcon,
  opensFiles: true,
  run: store => addChosenImages(store, 'image'),
}

const drawShape = (shape: DrawType) => edit(() => addShape({ shape }))
const shapeCommands: readonly Command[] = [
  {
    name: 'Rectangle',
    shortcut: keys.AddRectangleShortcut,
    leftMenuIcon: Square,
    run: drawShape('Rectangle'),
  },
  {
    name: 'Rounded',
    shortcut: keys.AddRoundRectangleShortcut,
    leftMenuIcon: SquareRoundCorner,
    run: drawShape('RoundRect'),
  },
  { name: 'Ellipse', shortcut: keys.AddEllipseShortcut, leftMenuIcon: Circle, run: drawShape('Ellipse') },
  ...(featureFlags.DRAW_ARC ? [{ name: 'Arc', run: drawShape('Arc') }] : []),
]

const progressBarCommand: Command = {
  name: 'Progress bar',
  shortcut: keys.AddProgressBarShortcut,
  leftMenuIcon: Donut,
  run: edit(() => addProgressBar({ type: 'circular' })),
}

const animationCommands: readonly Command[] = [
  {
    name: 'Image Sequence',
    shortcut: keys.AddAnimationShortcut,
    leftMenuIcon: Film,
    opensFiles: true,
    run: send(() => openDialog('ImportImageSequenceDialog')),
  },
  {
    name: 'Animated GIF/Webp',
    shortcut: keys.AddMultimediaShortcut,
    leftMenuIcon: ImagePlay,
    opensFiles: true,
    run: send(() => openDialog('ImportMultimediaDialog')),
  },
]

const analogClockCommand: Command = {
  name: 'Analog Clock',
  shortcut: keys.AddAnalogClockShortcut,
  leftMenuIcon: Clock10,
  run: ({ dispatch }) => createDefaultAnalogClock(dispatch),
}
const icuDateCommand: Command = {
  name: 'ICU date and time',
  shortcut: keys.AddIcuDateShortcut,
  leftMenuIcon: Calendar,
  run: edit(() => addDate({ type: 'icuDate' })),
}
const indexCommand: Command = {
  name: 'Index',
  shortcut: keys.AddIndexShortcut,
  leftMenuIcon: Loader,
  opensFiles: true,
  run: store => addChosenImages(store, 'index'),
}

const digitalClock = (name: string, ...digitalClockTypes: TimeFormat[]): Command => ({
  name,
  run: edit(() => addDigitalClock({ digitalClockTypes })),
})
const digitalClockMenu: Submenu = {
  name: 'Digital Clock',
  leftMenuIcon: Digits,
  subMenuInfos: [
    digitalClock('HH', 'h'),
    digitalClock('MM', 'm'),
    digitalClock('SS', 's'),
    digitalClock('HH:MM', 'hm'),
    digitalClock('HH:MM:SS', 'hms'),
    {
      name: 'Variable',
      subMenuInfos: [
        digitalClock('(H)(H)', 'hh_1', 'hh_10'),
        digitalClock('(M)(M)', 'mm_1', 'mm_10'),
        digitalClock('(S)(S)', 'ss_1', 'ss_10'),
        { name: 'Colon', run: edit(addColon) },
      ],
    },
  ],
}

const moreMenu: Submenu = {
  name: 'More',
  leftMenuIcon: Ellipsis,
  subMenuInfos: [
    { ...digitalClock('Time', 'custom'), leftMenuIcon: Digits },
    { name: 'Date', leftMenuIcon: Calendar, run: edit(() => addDate({ type: 'date' })) },
    {
      name: 'Radial indicator',
      leftMenuIcon: HourHand,
      opensFiles: true,
      run: store => addChosenImages(store, 'analogHandCustom'),
    },
  ],
}

const slot = (name: string, leftMenuIcon: LucideIcon, type: 'circle' | 'line' | 'smallBox' | 'largeBox') => ({
  name,
  leftMenuIcon,
  run: edit(() => addComplicationSlot({ type })),
})
const slotGroup = (name: string, type: 'edgeDuo' | 'edgeQuadrant'): Command => ({
  name,
  isEnabled: canAddComplicationSlotGroup,
  run: edit(() => addComplicationSlotGroup({ type })),
})

const entries: Record<Component, readonly MenuEntry[]> = {
  text: [textCommand],
  image: [imageCommand],
  shape: [{ name: 'Shape', leftMenuIcon: Shapes, subMenuInfos: shapeCommands }],
  progress: [progressBarCommand],
  animation: [{ name: 'Animation', leftMenuIcon: Film, subMenuInfos: animationCommands }],
  divider: ['divider'],
  time: [{ title: 'Time & Date' }, analogClockCommand, digitalClockMenu, icuDateCommand, indexCommand, moreMenu],
  complication: [
    { title: 'Complication Slot' },
    slot('Circle', CircleDashed, 'circle'),
    {
      name: 'Edge',
      leftMenuIcon: SlotEdge,
      subMenuInfos: [slotGroup('Duo', 'edgeDuo'), slotGroup('Quadrant', 'edgeQuadrant')],
    },
    slot('Line', SlotLine, 'line'),
    slot('SmallBox', SlotSmallBox, 'smallBox'),
    slot('LargeBox', SlotLargeBox, 'largeBox'),
  ],
}

/** A phone has no complications. */
export const getAddMenu = (state: RootState): readonly MenuEntry[] =>
  getSupportedComponents(state).flatMap(component => entries[component])

/** The commands of this menu that have a key. */
export const addCommands: readonly Command[] = [
  textCommand,
  imageCommand,
  ...shapeCommands,
  progressBarCommand,
  ...animationCommands,
  analogClockCommand,
  indexCommand,
  icuDateCommand,
].filter(({ shortcut }) => shortcut)
