/*
 * Reads the insets from the computed padding of a short-lived probe element, and offers them as an
 * external store that follows screen resizes. The last measurement is shared by all users of the
 * hook and replaced when `getScreenInfo` returns another object. Big screens get zeros without
 * measuring.
 */
import { useSyncExternalStore } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { isPageTurned } from '../pageTurn';
import type { ScreenInfo } from '../screenInfo';
import { getScreenInfo, onScreenResize } from '../screenInfo';

export type Insets = Readonly<Record<'top' | 'right' | 'bottom' | 'left', number>>;

const NONE: Insets = { top: 0, right: 0, bottom: 0, left: 0 };

let measured: { readonly screen: ScreenInfo; readonly insets: Insets } | undefined;

/** What notches and system bars cover of the window, in layout units. */
export function useSafeAreaInsetsFixed(): Insets {
  return useSyncExternalStore(onScreenResize, getInsets);
}

function getInsets(): Insets {
  if (isBigScreen) return NONE;
  const screen = getScreenInfo();
  // `useSyncExternalStore` needs the same object while nothing has changed; a new one at each read
  // would make it render without end.
  if (measured?.screen !== screen) measured = { screen, insets: measureInsets(screen.scale) };
  return measured.insets;
}

// Only style sheets are told the insets.
function measureInsets(scale: number): Insets {
  const probe = document.body.appendChild(document.createElement('div'));
  // Padding is given in the order top, right, bottom, left. On a turned page each side takes the
  // next inset in that order, so the page's top gets the right one.
  const sides = isPageTurned() ? ['right', 'bottom', 'left', 'top'] : ['top', 'right', 'bottom', 'left'];
  probe.style.padding = sides.map((side) => `env(safe-area-inset-${side})`).join(' ');
  const style = getComputedStyle(probe);
  const read = (side: keyof Insets) => (Number.parseFloat(style.getPropertyValue(`padding-${side}`)) || 0) / scale;
  const insets = { top: read('top'), right: read('right'), bottom: read('bottom'), left: read('left') };
  probe.remove();
  return insets;
}
