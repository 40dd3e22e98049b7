import { isNotSupportedError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isApplicationExitOnBackConfirmationRequired } from '../../../platform/flags';
import type { NativeActionEvent } from './nativeActions';
import { isPress } from './nativeActions';

const TAG = 'ZorvanBackHandler';

export interface BackPress {
  /** Of a remote control or keyboard, which may move the focus first. An arrow on the screen, or the browser's, closes. */
  readonly isByKey: boolean;
}

/** Answers true when it has handled the press. */
export type BackListener = (press: BackPress) => unknown;

export class BackHandler {
  /** Newest first. */
  private listeners: readonly BackListener[] = [];

  /** A listener that is registered already keeps its place. */
  addEventListener(name: 'hardwareBackPress', listener: BackListener): { remove(): void } {
    if (!this.listeners.includes(listener)) this.listeners = [listener, ...this.listeners];
    return { remove: () => this.removeEventListener(name, listener) };
  }

  removeEventListener(_name: 'hardwareBackPress', listener: BackListener): void {
    this.listeners = this.listeners.filter((other) => other !== listener);
  }

  readonly onBackAction = (event?: NativeActionEvent): void => {
    if (!event) Log.error(TAG, 'Received event which is undefined');
    if (!event || !isPress(event)) return;
    Log.debug(TAG, 'backAction');
    if (!this.goBack({ isByKey: true })) this.exitApp();
  };

  /** Asks the listeners, newest first, until one takes the press. Answers whether one did. */
  goBack(press: BackPress): boolean {
    for (const listener of this.listeners) {
      if (!this.listeners.includes(listener)) continue;
      Log.debug(TAG, 'loop on back subscriptions');
      if (!listener(press)) continue;
      Log.debug(TAG, 'back executed');
      return true;
    }
    Log.info(TAG, 'Back was not handled by any component');
    return false;
  }

  exitApp(): void {
    if (isApplicationExitOnBackConfirmationRequired) {
      Log.error(TAG, 'The application will not close. Please use confirmation popup.');
    } else if (mw.configuration.isLauncher) {
      Log.info(TAG, 'On the launcher, the app will not close.');
    } else {
      mw.system.platformBack().catch((error) => {
        if (!isNotSupportedError(error)) Log.error(TAG, 'Error while executing platformBack()', error);
      });
    }
  }
}

export const ZorvanBackHandler = new BackHandler();
