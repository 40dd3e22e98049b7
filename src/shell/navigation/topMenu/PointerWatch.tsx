import type { RefObject } from 'react';
import { useEffect, useState } from 'react';
import { startTimer } from '../../../core/timers';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { hasMoved } from '../../../ui/kit/focus/pointer';
import { useIsMouseEnabled } from '../../../ui/kit/input/mouse';

/** No more, or the bar would come over the buttons of a player on the way to them. */
const EDGE_PX = 16;
/** The pointer may slip off the bar on its way to an entry. */
const LINGER_MS = 1500;

interface Props {
  /** Above the screen while it is hidden. */
  readonly bar: RefObject<HTMLElement | null>;
  readonly onCall: (isCalled: boolean) => void;
}

/** Calls a hidden bar while the pointer is at the top of the screen. */
export function PointerWatch({ bar, onCall }: Props) {
  const [isAtTop, setIsAtTop] = useState(false);
  const isPointing = useIsMouseEnabled() && isAtTop;
  useEventListener(
    'mousemove',
    (event) => {
      if (!hasMoved(event)) return;
      setIsAtTop(event.clientY < (bar.current?.getBoundingClientRect().bottom ?? 0) + EDGE_PX);
    },
    window,
  );
  // The pointer may rest where it has chosen an entry, and the bar would stay over the channel that this has opened.
  useEventListener('mouseup', () => setIsAtTop(false), window);
  useEffect(() => {
    if (isPointing) onCall(true);
    else return startTimer(LINGER_MS, () => onCall(false));
  }, [isPointing, onCall]);
  useEffect(() => () => onCall(false), [onCall]);
  return null;
}
