import { useSyncExternalStore } from 'react';
import { EventEmitter } from '../../core/EventEmitter';

const KEPT_CALLS = 20;

const events = new EventEmitter<{ changed: [] }>();
let calls: readonly string[] = [];

function setCalls(next: readonly string[]): void {
  calls = next;
  events.notify('changed');
}

/** A callback for a story's component. Each call shows in the log under `name`, with its plain arguments. */
export function action(name: string): (...args: unknown[]) => void {
  return (...args) => {
    const plain = args.filter((arg) => ['string', 'number', 'boolean'].includes(typeof arg));
    setCalls([...calls, `${name}(${plain.join(', ')})`].slice(-KEPT_CALLS));
  };
}

export function clearActionLog(): void {
  setCalls([]);
}

const subscribe = (listener: () => void) => events.on('changed', listener);

/** The oldest call first. */
export function useActionLog(): readonly string[] {
  return useSyncExternalStore(subscribe, () => calls);
}
