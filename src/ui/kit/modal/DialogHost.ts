import type { ReactNode } from 'react';
import { useEffect, useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';

const changes = new EventEmitter<{ changed: [] }>();
let shown: ReactNode = null;

function replace(dialog: ReactNode): void {
  shown = dialog;
  changes.notify('changed');
}

/** For a question that belongs to no screen. It takes the place of the one before; what it answers closes it. */
export function showDialog(dialog: ReactNode): () => void {
  replace(dialog);
  return () => shown === dialog && replace(null);
}

const subscribe = (listener: () => void) => changes.on('changed', listener);

export function DialogHost(): ReactNode {
  // A question to one viewer is none to the next.
  useEffect(() => () => replace(null), []);
  return useSyncExternalStore(subscribe, () => shown);
}
