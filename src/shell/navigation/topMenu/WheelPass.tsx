import type { RefObject } from 'react';
import { useEffect } from 'react';

/** Whoever has just chosen a screen turns the wheel with the pointer still on the bar, and means the screen. */
export function WheelPass({ bar }: { readonly bar: RefObject<HTMLElement | null> }) {
  useEffect(() => {
    const view = bar.current;
    const passOn = (event: WheelEvent) => {
      const target = document.elementFromPoint(event.clientX, window.innerHeight / 2);
      target?.dispatchEvent(new WheelEvent(event.type, event));
    };
    view?.addEventListener('wheel', passOn, { passive: true });
    return () => view?.removeEventListener('wheel', passOn);
  }, [bar]);
  return null;
}
