import type { StandaloneSwimlaneProps } from './StandaloneSwimlane';
import { SwimlanePiccolo } from './SwimlanePiccolo';
import { getSwimlaneVariables } from './SwimlaneStack';

export function StandaloneSwimlanePiccolo({ row, width, inset, onItemsNeeded, onScroll }: StandaloneSwimlaneProps) {
  return (
    <div style={{ ...getSwimlaneVariables(inset), width }}>
      <SwimlanePiccolo
        row={row}
        isReleased
        onItemsNeeded={onItemsNeeded}
        snaps={Boolean(onScroll)}
        onScroll={onScroll}
      />
    </div>
  );
}
