import { useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../../core/EventEmitter';
import { startTimer } from '../../../../core/timers';

export interface ModalSlot {
  readonly name: string;
  readonly priority: number;
  /** The screen beneath can't be used meanwhile: true of a dialog, not of a toast. */
  readonly isBlocking: boolean;
}

/** The live slots in the order of their drawing: by priority, and among equals by age. The last one is the top. */
class ModalStack extends EventEmitter<{ changed: [] }> {
  slots: readonly ModalSlot[] = [];
  /** Until the present task ends: what opens in it takes the place of what has closed. */
  hasJustReleased = false;
  private count = 0;

  allocate(priority: number, isBlocking: boolean): string {
    const name = `modal-${++this.count}`;
    this.slots = [...this.slots, { name, priority, isBlocking }].sort((one, other) => one.priority - other.priority);
    this.notify('changed');
    return name;
  }

  release(name: string): void {
    this.slots = this.slots.filter((slot) => slot.name !== name);
    this.hasJustReleased = true;
    startTimer(0, () => {
      this.hasJustReleased = false;
    });
    this.notify('changed');
  }
}

export const modalStack = new ModalStack();

const subscribe = (listener: () => void) => modalStack.on('changed', listener);

/** Renders anew when what `select` answers changes. */
export function useModalSlots<Value>(select: (slots: readonly ModalSlot[]) => Value): Value {
  return useSyncExternalStore(subscribe, () => select(modalStack.slots));
}
