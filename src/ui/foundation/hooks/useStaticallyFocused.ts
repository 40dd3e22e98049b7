import { usePropsDependentState } from './usePropsDependentState';

/** A parent that gives `staticallyFocused`, true or false, drives the look and keeps the element out of the engine. */
export function useStaticallyFocused(focusable = true, staticallyFocused?: boolean) {
  const [focused = false, setFocused] = usePropsDependentState(staticallyFocused);
  const onFocusStateChanged: (focused: boolean) => void = setFocused;
  return { focused, onFocusStateChanged, focusable: focusable && staticallyFocused === undefined };
}
