import type { RefObject } from 'react';
import { useEffect } from 'react';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { readWheel } from '../../../ui/kit/input/wheel';
import { createWheelSteps } from '../../../ui/kit/input/wheelSteps';

export interface ColumnWheelProps {
  readonly view: RefObject<HTMLElement | null>;
  onStep(step: 1 | -1): void;
}

/** Has the wheel move the whole column, before the rows in it hear of the turn. */
export function ColumnWheel({ view, onStep }: ColumnWheelProps) {
  const take = useFunction(onStep);
  useEffect(() => {
    const column = view.current;
    if (!column) return;
    const takeSteps = createWheelSteps({
      getRtlSign: () => 1,
      onStep(step) {
        take(step);
        return true;
      },
    });
    const listener = (event: WheelEvent) => {
      if (readWheel(event, 1).isSideways) return;
      event.stopPropagation();
      takeSteps(event);
    };
    const options = { capture: true, passive: true };
    column.addEventListener('wheel', listener, options);
    return () => column.removeEventListener('wheel', listener, options);
  }, [view, take]);
  return null;
}
