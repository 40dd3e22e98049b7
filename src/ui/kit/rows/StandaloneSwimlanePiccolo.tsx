import type { StandaloneSwimlaneProps } from './StandaloneSwimlane';
import { SwimlanePiccolo } from './SwimlanePiccolo';
import { getSwimlaneVariables } from './SwimlaneStack';

export function StandaloneSwimlanePiccolo({ row, width, inset, onItemsNeeded }: StandaloneSwimlaneProps) {
  return (
    <div style={{ ...getSwimlaneVariables(inset), width }}>
      <SwimlanePiccolo row={row} isReleased onItemsNeeded={onItemsNeeded} />
    </div>
  );
}
