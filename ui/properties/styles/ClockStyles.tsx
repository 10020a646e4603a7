/*
 * Shows each child of a clock as a collapsible section with a style grid of its own. The child ids
 * are reversed into a new array, which leaves the array from the hook as it was.
 */
import { CollapseComponent } from '../../controls/CollapseComponent'
import { getStyle } from '../../model/styles/elementStyles'
import { useChildIds, useElementValue } from '../../store/hooks'
import { StyleGrid } from './StyleGrid'
import styles from './StyleGrid.module.css'

/** The looks of a clock, hand by hand, the front one first. */
export const ClockStyles = ({ id }: { id: string }) => (
  <div className={styles.parts}>
    {useChildIds(id)
      .toReversed()
      .map((hand, index) => (
        <HandStyles key={hand} id={hand} isReached={index === 0} />
      ))}
  </div>
)

function HandStyles({ id, isReached }: { id: string; isReached: boolean }) {
  const { name, hasStyles } = useElementValue(id, element => ({
    name: element.name,
    hasStyles: !!getStyle(element),
  }))
  // Each section starts closed, and a hand without a style gets a disabled one.
  return (
    <CollapseComponent title={name} open={false} enabled={hasStyles} isReached={isReached}>
      <StyleGrid id={id} />
    </CollapseComponent>
  )
}
