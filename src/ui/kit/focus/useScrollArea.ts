import type { RefObject } from 'react';
import { useContext, useMemo } from 'react';
import { FocusParentContext } from './FocusParent';
import type { ScrollArea } from './focusNodes';
import { findLayer } from './focusNodes';
import { ScrollAreaContext } from './scrollAreas';

/** The value of `ScrollAreaContext` for the content of this view. */
export function useScrollArea(viewport: RefObject<Element | null>, horizontal = false): ScrollArea {
  const parent = useContext(ScrollAreaContext);
  const layer = findLayer(useContext(FocusParentContext));
  return useMemo(
    () => ({ parent, layer, horizontal, measure: () => viewport.current?.getBoundingClientRect() }),
    [parent, layer, horizontal, viewport],
  );
}
