import { useLayoutEffect, useRef } from 'react';
import { isMobile } from '../../../platform/flags';
import { useViewSize } from '../../../ui/foundation/hooks/useViewSize';
import { isPageTurned } from '../../../ui/foundation/pageTurn';

/**
 * A text that wraps is as wide as its room, and whatever follows it stands far from its words. This makes it as wide as
 * its first line, in the view that gets `onRoomLayout`. A big screen has room for the whole text.
 */
export function useFirstLineWidth(text: string) {
  const element = useRef<HTMLElement>(null);
  const [room, onRoomLayout] = useViewSize();
  // biome-ignore lint/correctness/useExhaustiveDependencies: either changes where the text wraps
  useLayoutEffect(() => {
    if (!isMobile || !element.current) return;
    const { style } = element.current;
    style.width = '';
    const words = document.createRange();
    words.selectNodeContents(element.current);
    const rects = [...words.getClientRects()].map(turnBack);
    const firstLine = rects.filter(({ top }) => top < (rects[0]?.bottom ?? 0));
    const left = Math.min(...firstLine.map((rect) => rect.left));
    const right = Math.max(...firstLine.map((rect) => rect.right));
    // A picture on its way to another size shows the text scaled. `offsetWidth` is rounded, which can cost the last word.
    const { width } = turnBack(element.current.getBoundingClientRect());
    const scale = width / parseFloat(getComputedStyle(element.current).width);
    if (firstLine.length < rects.length) style.width = `${Math.ceil((right - left) / scale)}px`;
  }, [text, room.width]);
  return { element, onRoomLayout: isMobile ? onRoomLayout : undefined };
}

/** As it stands for who reads a turned page. */
function turnBack(rect: DOMRect): DOMRect {
  return isPageTurned() ? new DOMRect(rect.top, -rect.right, rect.height, rect.width) : rect;
}
