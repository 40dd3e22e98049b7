import { beforeEach, expect, it, vi } from 'vitest';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { connectBrowserBack } from './connectBrowserBack';
import { ZorvanBackHandler } from './ZorvanBackHandler';

/** A browser's tab, in which the viewer may have been elsewhere before. */
class Tab extends EventTarget {
  private entries: unknown[];
  private index: number;

  constructor(private readonly pagesBefore: number) {
    super();
    this.index = pagesBefore;
    this.entries = Array.from({ length: pagesBefore + 1 }, () => null);
    vi.stubGlobal('history', this);
    vi.stubGlobal('addEventListener', this.addEventListener.bind(this));
    vi.stubGlobal('removeEventListener', this.removeEventListener.bind(this));
  }

  get length() {
    return this.entries.length;
  }

  get state() {
    return this.entries[this.index];
  }

  get hasLeft() {
    return this.index < this.pagesBefore;
  }

  get isOnFirstEntry() {
    return this.index === this.pagesBefore;
  }

  pushState(state: unknown): void {
    this.entries = [...this.entries.slice(0, ++this.index), state];
  }

  replaceState(state: unknown): void {
    this.entries[this.index] = state;
  }

  go(steps: number): void {
    if (!(this.index + steps in this.entries)) return;
    this.index += steps;
    if (!this.hasLeft) this.dispatchEvent(Object.assign(new Event('popstate'), { state: this.state }));
  }

  openLinkWithinPage(): void {
    this.pushState(null);
    this.go(0);
  }

  tap(times = 1): void {
    for (let tap = 0; tap < times; tap++) this.dispatchEvent(new Event('click'));
  }
}

let openThings = 0;

beforeEach(() => {
  bindFakeMiddleware({});
  openThings = 0;
  return ZorvanBackHandler.addEventListener('hardwareBackPress', () => openThings-- > 0).remove;
});

it('closes what is open with each Back, also after a reload, and then leaves the site at once', () => {
  const tab = new Tab(1);
  const disconnect = connectBrowserBack();
  tab.tap(30);
  openThings = 3;
  tab.go(-1);
  expect(openThings).toBe(2);

  disconnect();
  connectBrowserBack();
  tab.go(-1);
  tab.go(-1);
  expect([openThings, tab.hasLeft]).toEqual([0, false]);
  tab.go(-1);
  expect(tab.hasLeft).toBe(true);
});

it('takes no link within the page for a Back, and closes what it has opened with the next one', () => {
  const tab = new Tab(1);
  connectBrowserBack();
  tab.tap(2);
  openThings = 2;
  tab.openLinkWithinPage();
  expect(openThings).toBe(2);
  tab.go(-1);
  expect(openThings).toBe(1);
});

it('takes no Forward for a Back', () => {
  const tab = new Tab(1);
  connectBrowserBack();
  tab.tap();
  openThings = 2;
  tab.go(-1);
  tab.go(1);
  expect(openThings).toBe(1);
  tab.go(-1);
  expect(openThings).toBe(0);
});

it('leaves the next Back to the browser where there is no page to return to', () => {
  const tab = new Tab(0);
  connectBrowserBack();
  tab.tap(4);
  tab.go(-1);
  expect(tab.isOnFirstEntry).toBe(true);
});

it('closes what is opened after a Back that led nowhere', () => {
  const tab = new Tab(0);
  const disconnect = connectBrowserBack();
  tab.tap(4);
  openThings = 1;
  tab.go(-1);
  // The entry ahead now hides that no page lies before this one.
  disconnect();
  connectBrowserBack();
  tab.go(-1);

  tab.tap();
  openThings = 1;
  tab.go(-1);
  expect(openThings).toBe(0);
});
