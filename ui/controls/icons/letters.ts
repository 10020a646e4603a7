import { createLucideIcon } from 'lucide-react'

export const LetterSpacing = createLucideIcon('letter-spacing', [
  ['path', { d: 'M4 4v16M20 4v16', key: 'neighbours' }],
  ['path', { d: 'm8.5 16 3.5-8 3.5 8M9.8 13.2h4.4', key: 'letter' }],
])
