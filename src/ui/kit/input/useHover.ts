import { useState } from 'react';
import { useIsMouseEnabled } from './mouse';

/** A hover state for `MouseAwareView` to report into. A cursor that is switched off hovers over nothing. */
export function useHover() {
  const mouseEnabled = useIsMouseEnabled();
  const [isUnderPointer, setIsUnderPointer] = useState(false);
  const onHoverStateChanged: (hovered: boolean) => void = setIsUnderPointer;
  return { hovered: isUnderPointer && mouseEnabled, onHoverStateChanged, mouseEnabled };
}
