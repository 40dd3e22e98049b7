import type { RefCallback } from 'react';
import { useCallback, useState } from 'react';
import { startTimer } from '../../../core/timers';
import { isBigScreen } from '../../../platform/flags';
import { useUnmountEffect } from '../../foundation/hooks/useUnmountEffect';
import { isTextField } from '../input/keyboardApi';

/** What had the focus before a dialog took it. */
const openers = new WeakMap<Element, Element | null>();
/** Waits for the focus that a dialog is about to give back. What opens in that moment gives it back later. */
let heir: Element | null = null;

function findOpener(): Element | null {
  const { activeElement, body } = document;
  return (activeElement === body && heir) || activeElement;
}

/**
 * On touch devices no engine leads the focus into what opens over other things, nor back at its end. Without this a
 * screen reader and a keyboard would stay at what is covered. Answers the props of the dialog or heading that takes it.
 */
export function useFocusEntry(
  isWanted = true,
): { readonly ref: RefCallback<HTMLElement>; readonly tabIndex: -1 } | undefined {
  // By the time that the new element is in the document, what it covers may have lost the focus.
  const [opener] = useState(findOpener);
  const isLed = isWanted && !isBigScreen;
  useUnmountEffect(() => {
    if (!isLed) return;
    heir = opener;
    // What is beneath can't take the focus before it is uncovered.
    startTimer(0, () => {
      heir = null;
      giveBack(opener);
    });
  });
  const enter = useCallback(
    (element: HTMLElement | null) => {
      if (!element) return;
      openers.set(element, opener);
      // A field that waits for an entry keeps the focus.
      const area = element.closest('[role=dialog], [role=main]');
      if (!area?.contains(document.activeElement)) element.focus({ preventScroll: true });
    },
    [opener],
  );
  return isLed ? { ref: enter, tabIndex: -1 } : undefined;
}

function giveBack(opener: Element | null): void {
  if (document.activeElement !== document.body) return;
  let target = opener;
  // One dialog may have led to the next.
  while (target && !target.isConnected) target = openers.get(target.closest('[role=dialog]') ?? target) ?? null;
  // The keyboard would open for a text field.
  if (target instanceof HTMLElement && !isTextField(target)) target.focus({ preventScroll: true });
}
