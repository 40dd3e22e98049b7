import { SECOND_MS } from '../../../core/time';
import { Direction } from '../input/nativeActions';
import type { FocusLeafNode } from './focusNodes';

const ARROWS: Record<Direction, string> = { left: '←', right: '→', down: '↓', up: '↑' };

/** Shows a developer for a moment where each arrow would lead. */
export function markNeighbours(find: (direction: Direction) => FocusLeafNode | undefined): void {
  for (const direction of Object.values(Direction)) {
    const place = find(direction)?.getProps().measure();
    if (!place) continue;
    const mark = document.createElement('div');
    mark.textContent = ARROWS[direction];
    mark.style.cssText = `position: fixed; left: ${place.left}px; top: ${place.top}px; pointer-events: none;
      width: ${place.right - place.left}px; height: ${place.bottom - place.top}px;
      font-size: 32px; text-align: center; color: red; background: rgba(255,0,100,0.3)`;
    document.body.append(mark);
    setTimeout(() => mark.remove(), SECOND_MS);
  }
}
