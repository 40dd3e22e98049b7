import { useLayoutEffect, useRef } from 'react';
import type { Row } from './Row';

/** Marks the item that the row names as selected. Answers the reference for the element around the items. */
export function useSelectedMark({ selectedIndex }: Row) {
  const view = useRef<HTMLDivElement>(null);
  // After each render, because the item may only just have been mounted.
  useLayoutEffect(() => {
    if (selectedIndex === undefined) return;
    const item = view.current?.querySelector(`[data-index="${selectedIndex}"]`);
    item?.setAttribute('data-selected', 'true');
    return () => item?.removeAttribute('data-selected');
  });
  return view;
}
