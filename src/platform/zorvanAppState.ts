import type { Listener, Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { Log } from '../core/log';
import type { ApplicationState } from './lifecycle';
import type { ZorvanAppStateEvents } from './platformEvents';
import { ZorvanAppStateEventType } from './platformEvents';
import { platformServices } from './platformServices';

export interface AppStateOptions {
  /** Is awaited before a return to the foreground is announced. */
  beforeAppActive(): Promise<void>;
}

export class ZorvanAppState {
  private readonly events = new EventEmitter<ZorvanAppStateEvents>();
  private stopFollowing?: Unsubscribe;

  get currentState(): ApplicationState {
    return platformServices.lifecycle.getState();
  }

  /** Changes are announced from now on. A second call replaces the first, and the listeners stay. */
  initialize({ beforeAppActive }: AppStateOptions): void {
    this.stopFollowing?.();
    let changeCount = 0;
    this.stopFollowing = platformServices.lifecycle.onStateChange(async (state) => {
      const change = ++changeCount;
      if (state === 'active') {
        await beforeAppActive().catch((error) => Log.error('ZorvanAppState', 'beforeAppActive failed', error));
      }
      // The viewer may have left again meanwhile.
      if (change === changeCount) this.events.notify(ZorvanAppStateEventType.Change, state);
    });
  }

  addEventListener(type: ZorvanAppStateEventType, handler: Listener<[ApplicationState]>): { remove: Unsubscribe } {
    return { remove: this.events.on(type, handler) };
  }

  removeEventListener(type: ZorvanAppStateEventType, handler: Listener<[ApplicationState]>): void {
    this.events.off(type, handler);
  }
}

export const zorvanAppState = new ZorvanAppState();
