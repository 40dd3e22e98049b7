import { EventEmitter } from '../../../core/EventEmitter';
import type { KeyState, NativeActionEvent, NativeActions } from './nativeActions';

type NativeActionEvents = Record<NativeActions | 'NativeActionEvent', [event: NativeActionEvent]>;

/** Listen to one action by its name, or to all of them as "NativeActionEvent". */
export class NativeActionEmitter extends EventEmitter<NativeActionEvents> {
  private isBlocked = false;

  /** Keys that are pressed meanwhile are lost, not delivered later. */
  setNativeActionsBlocked(isBlocked: boolean): void {
    this.isBlocked = isBlocked;
  }

  pushNativeAction(action: NativeActions, keyState: KeyState, isRepeat = false): void {
    if (this.isBlocked) return;
    const event = { action, keyState, isRepeat };
    this.notify('NativeActionEvent', event);
    this.notify(action, event);
  }
}

export const nativeActionEmitter = new NativeActionEmitter();
