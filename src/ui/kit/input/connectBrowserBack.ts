import type { Unsubscribe } from '../../../core/EventEmitter';
import { isRecord } from '../../../core/wire';
import { ZorvanBackHandler } from './ZorvanBackHandler';

/** More than anybody opens above one another. A browser that has fifty drops the oldest, and with it the way out. */
const MAX_ENTRIES = 10;

function depthOf(state: unknown): number {
  return isRecord(state) && typeof state.depth === 'number' ? state.depth : 0;
}

/**
 * Leads the browser's Back to the listeners of Back, and out of the site when none of them takes it.
 *
 * Each tap or key adds an entry to the browser's history, which a Back then uses up. One that is renewed after each
 * Back would be simpler, but browsers skip what a page adds without a tap or a key: the second Back would leave.
 */
export function connectBrowserBack(): Unsubscribe {
  // A reload begins on the entry that was reached before it.
  let depth = depthOf(history.state);
  let isFirstPage = history.length === depth + 1;

  // So that only an entry of the browser's own has no state.
  history.replaceState({ depth }, '');

  const addEntry = () => {
    // The viewer may have left and come back, which tells nobody.
    depth = depthOf(history.state);
    if (depth >= MAX_ENTRIES) return;
    history.pushState({ depth: ++depth }, '');
    isFirstPage = history.length === depth + 1;
  };
  const onPopState = ({ state }: PopStateEvent) => {
    if (!state) {
      // The address names another part of this page: a link that leads on, not back.
      history.replaceState({ depth: ++depth }, '');
      isFirstPage = history.length === depth + 1;
      return;
    }
    const isBack = depthOf(state) < depth;
    depth = depthOf(state);
    // Forward can't bring back what is closed.
    if (!isBack || ZorvanBackHandler.goBack({ isByKey: false })) return;
    if (!isFirstPage) {
      history.go(-depth - 1);
    } else if (depth > 0) {
      // No page lies before this one, so the browser itself has to answer the next Back.
      const steps = depth;
      depth = 0;
      history.go(-steps);
    }
  };

  // While capturing, because popups and text inputs let nothing bubble.
  addEventListener('click', addEntry, true);
  addEventListener('keydown', addEntry, true);
  addEventListener('popstate', onPopState);
  return () => {
    removeEventListener('click', addEntry, true);
    removeEventListener('keydown', addEntry, true);
    removeEventListener('popstate', onPopState);
  };
}
