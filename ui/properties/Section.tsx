import { Fragment } from 'react'
import { CollapseComponent } from '../controls/CollapseComponent'
import { useAppStore, useSteadyValue } from '../store/hooks'
import { getSelectedIds } from '../store/select/selection'
import { setBackgroundIsExpanded } from '../store/watchface/colors'
import { setIsExpanded } from '../store/watchface/properties'
import { SECTIONS } from './sections'
import { getSectionState, getSectionTitle, type SectionKey } from './shownSections'

type SectionProps = { category: SectionKey; selection: string; isReached: boolean }

/** The section of a category. A click on the title opens or closes it for all selected elements. */
export function Section({ category, selection, isReached }: SectionProps) {
  const { dispatch, getState } = useAppStore()
  const { title, isOpen, isEnabled } = useSteadyValue(state => ({
    title: getSectionTitle(state, category) ?? '',
    ...getSectionState(state, category),
  }))
  const expand = (isExpanded: boolean) =>
    category === 'backgroundColor'
      ? dispatch(setBackgroundIsExpanded({ isExpanded }))
      : dispatch(setIsExpanded(getSelectedIds(getState()).map(id => ({ id, category, propValue: isExpanded }))))
  const View = SECTIONS[category]
  return (
    <CollapseComponent title={title} open={isOpen} enabled={isEnabled} isReached={isReached} onExpandClick={expand}>
      {/* Fields and sliders remember what they were used for, so other elements get new ones. */}
      <Fragment key={selection}>{View && <View />}</Fragment>
    </CollapseComponent>
  )
}
