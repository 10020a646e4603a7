/*
 * Turns the playback settings of the selected animations into actions on their trigger category.
 * Plain settings go through editProperty. The play trigger and the resume switch have a change of
 * their own, as the first can bring a second action along and the second stores the opposite of
 * what it shows.
 */
import type { PlayTrigger } from '../../../share/types/propertyValues'
import { createListSelector } from '../../store/createDocumentSelector'
import * as values from '../../store/select/behaviorValues'
import { setCurrentElementsTriggerPlayType } from '../../store/watchface/media'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import { type Edit, editProperty } from './edit'

/** An animation that plays at once can't be hidden before. */
export const playEdit: Edit<PlayTrigger> = {
  getValues: values.getTriggerPlayOptions,
  change: (propValue, state) => {
    // Taken from the state before the change. If all selected elements are hidden, choosing
    // 'visible' returns two actions, the trigger and hideBeforePlay false. Any other trigger
    // returns one.
    const isHidden = values.getTriggerHideBeforePlayStates(state).every(Boolean)
    const show = setCurrentElementsProperty({ category: 'trigger', propName: 'hideBeforePlay', propValue: false })
    return [
      setCurrentElementsTriggerPlayType({ category: 'trigger', propName: 'play', propValue }),
      ...(propValue === 'visible' && isHidden ? [show] : []),
    ]
  },
}

export const delayEdit = editProperty('trigger', 'delay', values.getTriggerPlayDelays)
export const autoReplayEdit = editProperty('trigger', 'autoReplay', values.getTriggerAutoReplayStates)
export const repeatDelayEdit = editProperty('trigger', 'repeatDelay', values.getTriggerRepeatDelayStates)
export const hideBeforePlayEdit = editProperty('trigger', 'hideBeforePlay', values.getTriggerHideBeforePlayStates)
export const hideAfterPlayEdit = editProperty('trigger', 'hideAfterPlay', values.getTriggerHideAfterPlayStates)
export const idleImageEdit = editProperty('trigger', 'useThumbnailAsIdle', values.getTriggerUseThumbnailAsIdles)

/** A stopped animation goes on where it was, in place of beginning anew. */
export const resumeEdit: Edit<boolean> = {
  getValues: createListSelector([values.getTriggerRewindStates], all => all.map(isRewound => !isRewound)),
  // Resume on is stored as rewind false, and getValues negates it back, so the two negations must
  // change together.
  change: isResumed => [setCurrentElementsProperty({ category: 'trigger', propName: 'rewind', propValue: !isResumed })],
}
