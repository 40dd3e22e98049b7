import { debounce } from '../../../core/timers';
import { keyboardApi } from '../input/keyboardApi';
import { nativeActionEmitter } from '../input/nativeActionEmitter';
import type { LayoutWatcher } from './GeometryCache';

const LAYOUT_EVENTS = ['resize', 'scroll', 'animationend', 'transitionend', 'load'];

/** Rises from an element that wants to be seen, through the views that can show it. */
export const REVEAL_EVENT = 'reveal';

/** A browser tells nobody that an element has moved, only of what can move it. */
export const watchLayout: LayoutWatcher = (onChange) => {
  const report = ({ type, target }: Event | MutationRecord) => {
    // A leaf changes its style with each focus, which moves nothing; and sliding content is measured for each arrow.
    const isRestyled = type === 'attributes' || type === 'transitionend';
    const isHarmless = target instanceof Element && (target.matches('[data-slides]') || target.closest('[tabindex]'));
    if (!(isRestyled && isHarmless)) onChange();
  };
  const observer = new MutationObserver((records) => records.forEach(report));
  observer.observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['style', 'class'],
  });
  // A picture's "load" travels down from the document, and never passes the window.
  const targetOf = (name: string) => (name === 'resize' ? window : document);
  for (const name of LAYOUT_EVENTS) targetOf(name).addEventListener(name, report, true);
  return () => {
    observer.disconnect();
    for (const name of LAYOUT_EVENTS) targetOf(name).removeEventListener(name, report, true);
  };
};

/** Two repeats of a held key come closer together. */
const REST_MS = 150;

/** The element that has the browser's focus, or is to have it. */
let wanted: HTMLElement | undefined;
let isFollowing = false;

const follow = () => {
  isFollowing = false;
  // A text field takes the focus from the frame around it.
  if (!wanted || (keyboardApi.isKeyboardFocused() && wanted.contains(document.activeElement))) return;
  // Left to itself, the browser would also scroll boxes that only clip, such as a row that slides by transforms.
  wanted.focus({ preventScroll: true });
};
const followAtRest = debounce(follow, REST_MS);

/** The browser's focus, or where it goes as soon as the keys rest. */
export function getFocusedElement(): Element | null {
  return isFollowing && wanted ? wanted : document.activeElement;
}

/**
 * The browser's own focus follows the engine's, for the Tab key and for screen readers. That costs as much as all the
 * rest of a move, so it lets the repeats of a held key pass.
 */
export function focusNatively(view: HTMLElement, scrollOnFocus: boolean): void {
  wanted = view;
  followAtRest.abort();
  isFollowing = nativeActionEmitter.isKeyHeld && !keyboardApi.isKeyboardFocused();
  if (isFollowing) followAtRest();
  else follow();
  if (scrollOnFocus) view.dispatchEvent(new Event(REVEAL_EVENT, { bubbles: true }));
}

/** An element that gets the focus in the same turn takes it away by itself, at half the cost. */
export function blurNatively(view: HTMLElement): void {
  if (wanted === view) wanted = undefined;
  queueMicrotask(() => {
    // Under a held key that is an element from further back.
    const { activeElement } = document;
    if (!wanted && activeElement instanceof HTMLElement && !keyboardApi.isKeyboardFocused()) activeElement.blur();
  });
}
