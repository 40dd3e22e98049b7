import type { ReactNode } from 'react';
import { createElement, Fragment, useLayoutEffect, useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';
import { doNothing } from '../../../core/stableDefaults';

interface Shown {
  readonly dialog?: ReactNode;
  readonly beside?: ReactNode;
}

const NOTHING: Shown = {};

const changes = new EventEmitter<{ changed: [] }>();
let shown = NOTHING;
let isHosted = false;

function replace(next: Shown): void {
  shown = next;
  changes.notify('changed');
}

function show(place: keyof Shown, content: ReactNode): () => void {
  // What outlasts a sign-out would otherwise be told to the next viewer.
  if (!isHosted) return doNothing;
  replace({ ...shown, [place]: content });
  return () => shown[place] === content && replace({ ...shown, [place]: undefined });
}

/** For a question that belongs to no screen. It takes the place of the one before; what it answers closes it. */
export const showDialog = (dialog: ReactNode) => show('dialog', dialog);

/** For a message that needs no answer, and must not end a question. */
export const showBesideDialog = (message: ReactNode) => show('beside', message);

const subscribe = (listener: () => void) => changes.on('changed', listener);

export function DialogHost(): ReactNode {
  useLayoutEffect(() => {
    isHosted = true;
    return () => {
      isHosted = false;
      // A question to one viewer is none to the next.
      replace(NOTHING);
    };
  }, []);
  const { dialog, beside } = useSyncExternalStore(subscribe, () => shown);
  return createElement(Fragment, null, dialog, beside);
}
