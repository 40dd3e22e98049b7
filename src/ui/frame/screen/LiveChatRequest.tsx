import { useEffect } from 'react';
import { startTimer } from '../../../core/timers';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';

declare global {
  interface Window {
    /** Comes with the page around the application, maybe later than its first screen. */
    readonly LiveChatWidget?: { call(command: 'minimize' | 'hide'): void };
  }
}

interface Props {
  /** The screen offers the chat. */
  readonly isOffered: boolean;
  /** The screen stands within another one, and decides in its place. */
  readonly isNested: boolean;
}

/** While a screen changes, several lose and get the focus. */
const SETTLE_MS = 100;

const requests = new Set<Props>();
let stopTimer: (() => void) | undefined;

/** Of the screens in sight, the innermost decides, and among equals the last that came. */
function apply(): void {
  const inOrder = [...requests].reverse();
  const winner = inOrder.find(({ isNested }) => isNested) ?? inOrder[0];
  window.LiveChatWidget?.call(winner?.isOffered ? 'minimize' : 'hide');
}

function applySoon(): void {
  stopTimer?.();
  stopTimer = startTimer(SETTLE_MS, apply);
}

/** Says for a screen whether the operator's live chat is shown over it. */
export function LiveChatRequest({ isOffered, isNested }: Props) {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return;
    const request = { isOffered, isNested };
    requests.add(request);
    applySoon();
    return () => {
      requests.delete(request);
      applySoon();
    };
  }, [isScreenFocused, isOffered, isNested]);
  return null;
}
