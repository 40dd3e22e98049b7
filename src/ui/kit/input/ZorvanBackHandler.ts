import { isNotSupportedError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isApplicationExitOnBackConfirmationRequired } from '../../../platform/flags';
import { modalStack } from '../modal/portals/ModalStack';
import { BackLayer } from './BackLayer';
import type { NativeActionEvent } from './nativeActions';
import { isPress } from './nativeActions';

const TAG = 'ZorvanBackHandler';

export interface BackPress {
  /** Of a remote control or keyboard, which may move the focus first. An arrow on the screen, or the browser's, closes. */
  readonly isByKey: boolean;
}

/** Answers true when it has handled the press. */
export type BackListener = (press: BackPress) => unknown;

export interface BackPlace {
  readonly layer: BackLayer;
  /** The slot of the popup that it stands in. Each popup has these layers anew, above all that lies beneath. */
  readonly popup?: string;
}

interface Subscription extends BackPlace {
  readonly listener: BackListener;
}

export class BackHandler {
  /** Newest first. */
  private subscriptions: readonly Subscription[] = [];

  /** A listener that is registered already keeps its place. */
  addEventListener(
    name: 'hardwareBackPress',
    listener: BackListener,
    place: BackPlace = { layer: BackLayer.Cover },
  ): { remove(): void } {
    if (!this.isListening(listener)) this.subscriptions = [{ ...place, listener }, ...this.subscriptions];
    return { remove: () => this.removeEventListener(name, listener) };
  }

  removeEventListener(_name: 'hardwareBackPress', listener: BackListener): void {
    this.subscriptions = this.subscriptions.filter((other) => other.listener !== listener);
  }

  readonly onBackAction = (event?: NativeActionEvent): void => {
    if (!event) Log.error(TAG, 'Received event which is undefined');
    if (!event || !isPress(event)) return;
    Log.debug(TAG, 'backAction');
    if (!this.goBack({ isByKey: true })) this.exitApp();
  };

  /** Asks the listeners from the top down until one takes the press. Answers whether one did. */
  goBack(press: BackPress): boolean {
    for (const { listener } of this.listFromTop()) {
      if (!this.isListening(listener)) continue;
      Log.debug(TAG, 'loop on back subscriptions');
      if (!listener(press)) continue;
      Log.debug(TAG, 'back executed');
      return true;
    }
    Log.info(TAG, 'Back was not handled by any component');
    return false;
  }

  /** Has each popup close as Back would close it, whatever is going on in it. */
  closePopups(): void {
    for (const { listener, layer, popup } of this.listFromTop()) {
      if (popup && layer === BackLayer.Base) listener({ isByKey: false });
    }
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

  private isListening(listener: BackListener): boolean {
    return this.subscriptions.some((subscription) => subscription.listener === listener);
  }

  private listFromTop(): readonly Subscription[] {
    const heightOf = (slot?: string) => modalStack.slots.findIndex(({ name }) => name === slot);
    return [...this.subscriptions].sort(
      (one, other) => heightOf(other.popup) - heightOf(one.popup) || other.layer - one.layer,
    );
  }
}

export const ZorvanBackHandler = new BackHandler();
