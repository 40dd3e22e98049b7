import { useRef } from 'react';
import { useEffectOnce } from '../../foundation/hooks/useEffectOnce';
import type { StandaloneSwimlaneProps } from './StandaloneSwimlane';
import type { SwimlaneHandle } from './SwimlanePiccolo';
import { SwimlanePiccolo } from './SwimlanePiccolo';
import { getSwimlaneVariables } from './SwimlaneStack';

export function StandaloneSwimlanePiccolo({ row, width, inset, onItemsNeeded, onScroll }: StandaloneSwimlaneProps) {
  const lane = useRef<SwimlaneHandle>(null);
  useEffectOnce(() => {
    if (row.selectedIndex) lane.current?.scrollTo(row.selectedIndex, false);
  });
  return (
    <div style={{ ...getSwimlaneVariables(inset), width }}>
      <SwimlanePiccolo
        ref={lane}
        row={row}
        isReleased
        onItemsNeeded={onItemsNeeded}
        snaps={Boolean(onScroll)}
        onScroll={onScroll}
      />
    </div>
  );
}
