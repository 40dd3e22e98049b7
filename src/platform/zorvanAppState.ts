import type { ApplicationState } from './lifecycle';
import { platformServices } from './platformServices';

export enum ZorvanAppStateEventType {
  Change = 'change',
}

/** Whether the application is in the foreground, which it is in the state "active". */
export const zorvanAppState = {
  get currentState(): ApplicationState {
    return platformServices.lifecycle.getState();
  },

  addEventListener(_event: ZorvanAppStateEventType, listener: (state: ApplicationState) => void): { remove(): void } {
    return { remove: platformServices.lifecycle.onStateChange(listener) };
  },
};
