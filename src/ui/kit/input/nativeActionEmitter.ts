import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { findDirection } from './findDirection';
import type { Direction, KeyState, NativeActions } from './nativeActions';
import { NativeActionCaptureEvent, NativeActionEvent } from './nativeActions';

type Channel = typeof NativeActionCaptureEvent | typeof NativeActionEvent | 'unconsumed';

interface NativeActionEvents extends Record<NativeActions | Channel, [event: NativeActionEvent]> {
  arrow: [direction: Direction, event: NativeActionEvent, consume: () => void];
}

/** Longer than the pause between two repeats. The release of a key is lost when the window loses the keyboard. */
const HOLD_MS = 300;

/** Answers true to keep the arrow from the focus engine. */
export type ArrowListener = (direction: Direction, event: NativeActionEvent) => unknown;

/**
 * An action goes to the listeners of `NativeActionCaptureEvent`, of `NativeActionEvent` and of its own name, an arrow
 * then to the arrow listeners. What none of those has consumed ends at "unconsumed", where the focus engine waits.
 */
export class NativeActionEmitter extends EventEmitter<NativeActionEvents> {
  private isBlocked = false;
  private heldUntilMs = 0;

  /** A key is repeating now. Content then jumps, for slides would trail behind the focus, and what can wait does. */
  get isKeyHeld(): boolean {
    return performance.now() < this.heldUntilMs;
  }

  /** Keys that are pressed meanwhile are lost, not delivered later. */
  setNativeActionsBlocked(isBlocked: boolean): void {
    this.isBlocked = isBlocked;
  }

  onArrow(listener: ArrowListener): Unsubscribe {
    return this.on('arrow', (direction, event, consume) => {
      if (listener(direction, event) === true) consume();
    });
  }

  pushNativeAction(action: NativeActions, keyState?: KeyState, isRepeat = false): void {
    this.deliver({ action, keyState, isRepeat });
  }

  deliver(event: NativeActionEvent): void {
    if (this.isBlocked) return;
    this.heldUntilMs = event.isRepeat ? performance.now() + HOLD_MS : 0;
    this.notify(NativeActionCaptureEvent, event);
    this.notify(NativeActionEvent, event);
    this.notify(event.action, event);

    let isConsumed = false;
    const direction = findDirection(event.action);
    if (direction) {
      this.notify('arrow', direction, event, () => {
        isConsumed = true;
      });
    }
    if (!isConsumed) this.notify('unconsumed', event);
  }
}

export const nativeActionEmitter = new NativeActionEmitter();
