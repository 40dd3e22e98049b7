import type { ReactNode } from 'react';
import { createElement, Fragment, useLayoutEffect, useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';
import { doNothing } from '../../../core/stableDefaults';

interface Dialog {
  readonly content: ReactNode;
  readonly stays: boolean;
}

interface Shown {
  /** The first is shown, and the others wait. */
  readonly dialogs: readonly Dialog[];
  readonly beside?: ReactNode;
}

const NOTHING: Shown = { dialogs: [] };

const changes = new EventEmitter<{ changed: [] }>();
let shown = NOTHING;
let isHosted = false;

function replace(next: Shown): void {
  shown = next;
  changes.notify('changed');
}

/**
 * For a question that belongs to no screen. It takes the place of the one before, or waits for it if that one `stays`.
 * What it answers closes it.
 */
export function showDialog(content: ReactNode, stays = false): () => void {
  // What outlasts a sign-out would otherwise be told to the next viewer.
  if (!isHosted) return doNothing;
  const dialog = { content, stays };
  replace({ ...shown, dialogs: [...shown.dialogs.filter((other) => other.stays), dialog] });
  return () => replace({ ...shown, dialogs: shown.dialogs.filter((other) => other !== dialog) });
}

export function isDialogShown(): boolean {
  return shown.dialogs.length > 0;
}

/** Such as a payment, which whatever arrives must leave alone. */
export function isDialogStaying(): boolean {
  return shown.dialogs[0]?.stays ?? false;
}

/** For a message that needs no answer, and must not end a question. */
export function showBesideDialog(message: ReactNode): () => void {
  if (!isHosted) return doNothing;
  replace({ ...shown, beside: message });
  return () => shown.beside === message && replace({ ...shown, beside: undefined });
}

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
  const { dialogs, beside } = useSyncExternalStore(subscribe, () => shown);
  return createElement(Fragment, null, dialogs[0]?.content, beside);
}
