import type { MouseEvent, WheelEvent } from 'react';
import { useRef } from 'react';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { isHoverIntended } from '../focus/pointer';
import type { FocusLeafHandle } from '../focus/useFocusLeaf';
import { readWheel, WHEEL_PAUSE_MS } from '../input/wheel';
import { findRowItem } from './findRowItem';
import type { WallController } from './WallController';

/** A touchpad's swipe fades out in ever smaller distances. */
const LEAST_WHEEL_DISTANCE = 8;

/** The mouse listeners of a whole wall. The pointer moves the same focus as the arrows do. */
export function useWallPointer(controller: WallController, leaf: FocusLeafHandle, onHover?: (rowId?: string) => void) {
  const rtlSign = useRtlSign();
  const lastWheelMs = useRef(-Infinity);

  const pointAt = ({ target }: MouseEvent): boolean => {
    const item = findRowItem(target);
    // An item that slides by may be on its way out of sight, and would take the focus along.
    if (!item || controller.painter.isSliding || !leaf.forceFocus()) return false;
    controller.point(item.rowId, item.index);
    return true;
  };

  return {
    onMouseMove(event: MouseEvent) {
      if (isHoverIntended(event) && pointAt(event)) onHover?.(findRowItem(event.target)?.rowId);
    },
    onMouseLeave: () => onHover?.(),
    // The browser would give the item a focus of its own.
    onMouseDown: (event: MouseEvent) => event.preventDefault(),
    onClick: (event: MouseEvent) => pointAt(event) && controller.press(),
    onWheel(event: WheelEvent) {
      const { isSideways, distance } = readWheel(event, rtlSign);
      const isSlight = event.deltaMode === 0 && Math.abs(distance) < LEAST_WHEEL_DISTANCE;
      if (isSlight || event.ctrlKey || event.timeStamp - lastWheelMs.current < WHEEL_PAUSE_MS) return;
      if (!leaf.forceFocus()) return;
      lastWheelMs.current = event.timeStamp;
      const step = distance > 0 ? 1 : -1;
      if (isSideways) controller.page(step);
      else controller.scroll(step);
    },
  };
}
