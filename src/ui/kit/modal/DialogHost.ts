import type { ReactNode } from 'react';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';
import { doNothing } from '../../../core/stableDefaults';

const changes = new EventEmitter<{ changed: [] }>();
let shown: ReactNode = null;
let isHosted = false;

function replace(dialog: ReactNode): void {
  shown = dialog;
  changes.notify('changed');
}

/** For a question that belongs to no screen. It takes the place of the one before; what it answers closes it. */
export function showDialog(dialog: ReactNode): () => void {
  // What outlasts a sign-out would otherwise be told to the next viewer.
  if (!isHosted) return doNothing;
  replace(dialog);
  return () => shown === dialog && replace(null);
}

const subscribe = (listener: () => void) => changes.on('changed', listener);

export function DialogHost(): ReactNode {
  useLayoutEffect(() => {
    isHosted = true;
    return () => {
      isHosted = false;
      // A question to one viewer is none to the next.
      replace(null);
    };
  }, []);
  return useSyncExternalStore(subscribe, () => shown);
}
