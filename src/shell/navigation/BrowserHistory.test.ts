import type { NavigationContainerRef, ParamListBase } from '@react-navigation/core';
import { expect, it, vi } from 'vitest';
import { BrowserHistory } from './BrowserHistory';

/** Like a browser's, which goes to another entry some time after it was asked to. */
class SlowHistory {
  private entries: unknown[] = [null];
  private index = 0;
  /**
   * Where go wants to be. Until arrive is called, index and state still give the old entry, as in
   * a real browser.
   */
  private goal = 0;
  private onPopState = (_event: { state: unknown }) => {};

  get state() {
    return this.entries[this.index];
  }

  readonly addEventListener = (_name: string, listener: (event: { state: unknown }) => void) => {
    this.onPopState = listener;
  };

  go(steps: number): void {
    this.goal = this.index + steps;
  }

  pushState(state: unknown): void {
    // A push drops the entries ahead: at index 0 of [null, { depth: 1 }] only null is kept before
    // the new state is added.
    this.entries = [...this.entries.slice(0, ++this.index), state];
  }

  arrive(): void {
    this.index = this.goal;
    this.onPopState({ state: this.state });
  }

  pressBack(): void {
    this.go(-1);
    this.arrive();
  }
}

function openApplication() {
  const history = new SlowHistory();
  // Both stubs must stand before BrowserHistory is made, because it reads history.state while it
  // is constructed.
  vi.stubGlobal('history', history);
  vi.stubGlobal('addEventListener', history.addEventListener);
  let depth = 0;
  let onState = () => {};
  const show = (next: number) => {
    depth = next;
    onState();
  };
  const container = {
    addListener: (_name: string, listener: () => void) => {
      onState = listener;
    },
    getRootState: () => ({ index: depth }),
    dispatch: ({ payload }: { payload: { count: number } }) => show(depth - payload.count),
  };
  new BrowserHistory(container as unknown as NavigationContainerRef<ParamListBase>).start();
  return { history, show, getDepth: () => depth };
}

it("closes a screen by the browser's Back", () => {
  const { history, show, getDepth } = openApplication();
  show(1);
  show(2);
  history.pressBack();
  expect([getDepth(), history.state]).toEqual([1, { depth: 1 }]);
});

it('keeps a screen that is opened right after another has been closed', () => {
  const { history, show, getDepth } = openApplication();
  show(1);
  show(0);
  show(1);
  // The way back asked for by show(0) ends on the null entry only now, and the screen opened
  // meanwhile gets a new entry at depth 1.
  history.arrive();
  expect([getDepth(), history.state]).toEqual([1, { depth: 1 }]);

  history.pressBack();
  expect([getDepth(), history.state]).toEqual([0, null]);
});
