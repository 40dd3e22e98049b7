import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';

export interface ModalSlot {
  readonly priority: number;
}

/** The open modals. The top one has the highest priority, and among equals was opened last. */
export class ModalStack extends EventEmitter<{ changed: [] }> {
  private readonly slots = new Set<ModalSlot>();

  open(slot: ModalSlot): Unsubscribe {
    this.slots.add(slot);
    this.notify('changed');
    return () => {
      this.slots.delete(slot);
      this.notify('changed');
    };
  }

  findTop(): ModalSlot | undefined {
    let top: ModalSlot | undefined;
    for (const slot of this.slots) {
      if (!top || slot.priority >= top.priority) top = slot;
    }
    return top;
  }
}

export const modalStack = new ModalStack();
