import type { Unsubscribe } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';

const TAG = 'ZorvanBackHandler';

/** Answers true when it has handled the press. */
export type BackListener = () => boolean;

export class BackHandler {
  private listeners: readonly BackListener[] = [];

  /** A listener that is registered already keeps its place. */
  addEventListener(listener: BackListener): Unsubscribe {
    if (!this.listeners.includes(listener)) this.listeners = [listener, ...this.listeners];
    return () => {
      this.listeners = this.listeners.filter((other) => other !== listener);
    };
  }

  /** Asks the listeners, newest first, until one takes the press. */
  handleBack(): boolean {
    const isHandled = this.listeners.some((listener) => this.listeners.includes(listener) && listener());
    if (!isHandled) Log.info(TAG, 'Back was not handled by any component');
    return isHandled;
  }
}

export const ZorvanBackHandler = new BackHandler();
