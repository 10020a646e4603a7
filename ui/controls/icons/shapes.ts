import { createLucideIcon } from 'lucide-react'

export const Arc = createLucideIcon('arc', [['path', { d: 'M3.34 17A10 10 0 1 1 20.66 17', key: 'line' }]])
