import type { UIEvent } from 'react';
import { useState } from 'react';
import { useSafeAreaInsetsFixed } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../../ui/foundation/navigation/bottomSpace';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import type { RowsProps } from '../../../ui/kit/rows/Row';
import { SwimlanePiccolo } from './SwimlanePiccolo';

/** The rows of the touch interface. Each is released, for good, when it comes within a screen of being seen. */
export function SwimlaneStack({ rows, onItemsNeeded }: RowsProps) {
  const { height } = useScreenInfo().size;
  const paddingBottom = useExtraBottomHeight(useSafeAreaInsetsFixed().bottom);
  const [farthest, setFarthest] = useState(0);
  const onScroll = ({ currentTarget: { scrollTop } }: UIEvent) => {
    if (scrollTop > farthest + height / 4) setFarthest(scrollTop);
  };

  let top = 0;
  return (
    <div className="swimlane-stack" style={{ paddingBottom }} onScroll={onScroll}>
      {rows.map((row) => {
        const isReleased = top < farthest + 2 * height;
        top += row.height;
        return <SwimlanePiccolo key={row.id} row={row} isReleased={isReleased} onItemsNeeded={onItemsNeeded} />;
      })}
    </div>
  );
}
