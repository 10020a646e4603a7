import { Tab, Tabs } from '../Tabs'

type DialogTabsProps<Name extends string> = { names: readonly Name[]; selected: Name; onSelect: (name: Name) => void }

/** Between a dialog's title and the page that is open. */
export function DialogTabs<Name extends string>({ names, selected, onSelect }: DialogTabsProps<Name>) {
  return (
    <Tabs style={{ padding: 0, marginTop: 'calc(-1 * var(--space-8))' }}>
      {names.map(name => (
        <Tab key={name} label={name} isSelected={name === selected} onClick={() => onSelect(name)} />
      ))}
    </Tabs>
  )
}
