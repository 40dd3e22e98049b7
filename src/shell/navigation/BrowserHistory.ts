import type { NavigationContainerRef, ParamListBase } from '@react-navigation/core';
import { StackActions } from '@react-navigation/core';
import { isRecord } from '../../core/wire';

function depthOf(state: unknown): number {
  return isRecord(state) && typeof state.depth === 'number' ? state.depth : 0;
}

/** Gives each screen above the first an entry in the browser's history, whose Back then closes it. The address stays. */
export class BrowserHistory {
  private depth = depthOf(history.state);
  /** The browser goes back some time after it was asked to, even if another screen has been opened meanwhile. */
  private isOnItsWay = false;

  constructor(private readonly container: NavigationContainerRef<ParamListBase>) {}

  start(): () => void {
    const onPopState = (event: PopStateEvent) => this.follow(depthOf(event.state));
    const stopFollowing = this.container.addListener('state', () => this.lead());
    addEventListener('popstate', onPopState);
    // A reload begins at the first screen, but on the entry of the one that was open.
    this.lead();
    return () => {
      stopFollowing();
      removeEventListener('popstate', onPopState);
    };
  }

  private getScreenDepth(): number {
    return this.container.getRootState()?.index ?? 0;
  }

  private lead(): void {
    if (this.isOnItsWay) return;
    const goal = this.getScreenDepth();
    if (goal < this.depth) {
      this.isOnItsWay = true;
      history.go(goal - this.depth);
    }
    for (let depth = this.depth + 1; depth <= goal; depth++) history.pushState({ depth }, '');
    this.depth = goal;
  }

  private follow(depth: number): void {
    this.depth = depth;
    if (this.isOnItsWay) {
      // A screen that was opened meanwhile stays, and gets its entry now.
      this.isOnItsWay = false;
      this.lead();
      return;
    }
    const surplus = this.getScreenDepth() - depth;
    if (surplus > 0) this.container.dispatch(StackActions.pop(surplus));
    // The browser's Forward can't bring back a screen that is closed.
    else this.lead();
  }
}
