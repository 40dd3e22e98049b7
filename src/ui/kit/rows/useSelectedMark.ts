import { useLayoutEffect, useRef } from 'react';
import type { Row } from './Row';

/** For the eye, and for a screen reader, which stops at the item's button. */
export function markSelected(item: Element, isSelected: boolean): void {
  const button = item.querySelector('button') ?? item;
  if (isSelected) {
    item.setAttribute('data-selected', 'true');
    button.setAttribute('aria-current', 'true');
  } else {
    item.removeAttribute('data-selected');
    button.removeAttribute('aria-current');
  }
}

/** Marks the item that the row names as selected. Answers the reference for the element around the items. */
export function useSelectedMark({ selectedIndex }: Row) {
  const view = useRef<HTMLDivElement>(null);
  // After each render, because the item may only just have been mounted.
  useLayoutEffect(() => {
    if (selectedIndex === undefined) return;
    const item = view.current?.querySelector(`[data-index="${selectedIndex}"]`);
    if (!item) return;
    markSelected(item, true);
    return () => markSelected(item, false);
  });
  return view;
}
