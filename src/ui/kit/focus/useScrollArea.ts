import type { RefObject } from 'react';
import { useContext, useMemo } from 'react';
import { FocusParentContext } from './FocusParent';
import type { ScrollArea } from './focusNodes';
import { findLayer } from './focusNodes';
import { ScrollAreaContext } from './scrollAreas';

type ElementRef = RefObject<Element | null>;

/** The value of `ScrollAreaContext` for the content of this view. `content` is what slides, if anything does. */
export function useScrollArea(viewport: ElementRef, horizontal = false, content?: ElementRef): ScrollArea {
  const parent = useContext(ScrollAreaContext);
  const layer = findLayer(useContext(FocusParentContext));
  return useMemo(
    () => ({
      parent,
      layer,
      horizontal,
      measure: () => viewport.current?.getBoundingClientRect(),
      measureContent: content && (() => content.current?.getBoundingClientRect()),
    }),
    [parent, layer, horizontal, viewport, content],
  );
}
