import { createLucideIcon } from 'lucide-react'

export const FineScale = createLucideIcon('fine-scale', [
  ['path', { d: 'M3 18h18M3 18V7m4.5 11v-6m4.5 6V7m4.5 11v-6m4.5 6V7', key: 'ticks' }],
])
export const CoarseScale = createLucideIcon('coarse-scale', [
  ['path', { d: 'M3 18h18M3 18V7m9 11v-6m9 6V7', key: 'ticks' }],
])
