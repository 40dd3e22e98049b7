import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { doNothing } from '../../../core/stableDefaults';
import { STBMenuEvent, STBMenuState } from '../../../ui/foundation/navigation/STBMenuState';
import type { STBMenuHandle } from '../../../ui/foundation/navigation/useSTBMenu';
import type { FocusParentHandle } from '../../../ui/kit/focus/FocusParent';
import { ZorvanBackHandler } from '../../../ui/kit/input/ZorvanBackHandler';

/** What the screens ask of the top menu, and whether it has the focus. No screen is rendered when either changes. */
export class TopMenu implements STBMenuHandle {
  readonly menuEventEmitter = new EventEmitter<Record<STBMenuEvent, []>>();
  private readonly changes = new EventEmitter<{ state: []; focus: []; escape: [] }>();
  /** At first that of the home screen, whose first frame is then drawn once. */
  private state = STBMenuState.Transparent;
  private hasFocus = false;
  /** Back has brought the hidden bar, until the focus leaves it. */
  private isCalledByKey = false;
  private isCalledByPointer = false;
  private enter = doNothing;
  private stopListening = doNothing;

  readonly isMenuFocused = (): boolean => this.hasFocus;

  readonly getMenuState = (): STBMenuState => this.state;

  readonly isMenuCalled = (): boolean => this.isCalledByKey || this.isCalledByPointer;

  readonly isMenuCalledByKey = (): boolean => this.isCalledByKey;

  readonly onStateChange = (listener: () => void): Unsubscribe => this.changes.on('state', listener);

  readonly onFocusChange = (listener: () => void): Unsubscribe => this.changes.on('focus', listener);

  readonly onFocusEscape = (handler: () => void): Unsubscribe => this.changes.on('escape', handler);

  /** Refused while the bar is hidden, so that Back leaves a film at once. */
  focusMenu(isOnlyWay = false): boolean {
    if (this.state === STBMenuState.Hidden && !this.isCalledByKey) {
      // The bar takes the focus by itself, once it is drawn.
      if (isOnlyWay) this.setIsCalledByKey(true);
      return isOnlyWay;
    }
    this.enter();
    return this.hasFocus;
  }

  async setMenuState(state: STBMenuState): Promise<void> {
    if (state === this.state) return;
    this.state = state;
    this.changes.notify('state');
  }

  /** Called with the bar's entries when they are mounted. */
  readonly connect = ({ focus }: FocusParentHandle): Unsubscribe => {
    this.enter = focus;
    return () => {
      this.enter = doNothing;
      this.setHasFocus(false);
    };
  };

  readonly setHasFocus = (hasFocus: boolean): void => {
    if (hasFocus === this.hasFocus) return;
    this.hasFocus = hasFocus;
    this.stopListening();
    this.stopListening = hasFocus
      ? ZorvanBackHandler.addEventListener('hardwareBackPress', this.onBack).remove
      : doNothing;
    this.changes.notify('focus');
    if (!hasFocus) this.setIsCalledByKey(false);
  };

  /** An arrow has led from the bar to the screen. */
  readonly reportEscape = (): void => this.changes.notify('escape');

  readonly setIsCalledByPointer = (isCalled: boolean): void => {
    if (isCalled === this.isCalledByPointer) return;
    this.isCalledByPointer = isCalled;
    this.changes.notify('state');
  };

  private setIsCalledByKey(isCalled: boolean): void {
    if (isCalled === this.isCalledByKey) return;
    this.isCalledByKey = isCalled;
    this.changes.notify('state');
  }

  /** A screen that listens deals with the press by itself. */
  private readonly onBack = (): boolean => {
    const isAwaited = this.menuEventEmitter.hasListeners(STBMenuEvent.BackPress);
    this.menuEventEmitter.notify(STBMenuEvent.BackPress);
    return isAwaited;
  };
}
