import { includeSpecialSymbol } from './text'

const MAX_PACKAGE_NAME_LENGTH = 199

/** The first thing that is wrong with a package's name, as the designer reads it. */
export function findPackageNameFault(name: string): string | undefined {
  return RULES.find(({ isBroken }) => isBroken(name))?.message
}

const RULES: readonly { isBroken: (name: string) => boolean; message: string }[] = [
  { isBroken: name => name.includes(' '), message: 'Space character is not allowed in the package name' },
  {
    isBroken: name => !name.includes('.'),
    message: 'Package name should have at least two segments (one or more dots)',
  },
  { isBroken: includeSpecialSymbol, message: 'Special symbol is not allowed in the package name' },
  {
    isBroken: name => /[^\w.]/.test(name),
    message: 'Package name characters must be alphanumeric or an underscore [a-zA-Z0-9_]',
  },
  {
    isBroken: name => name.length > MAX_PACKAGE_NAME_LENGTH,
    message: 'Package name must be less than 200 characters',
  },
  {
    isBroken: name => /(^|\.)(?![a-zA-Z])/.test(name),
    message: 'Each segment of the package name should start with a letter',
  },
]
