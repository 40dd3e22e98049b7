import type { CSSProperties, ReactNode, UIEvent } from 'react';
import { useState } from 'react';
import { dimensions, motion } from '../../foundation/dimensions';
import { useSafeAreaInsetsFixed } from '../../foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../foundation/navigation/bottomSpace';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import type { RowsProps } from './Row';
import { SwimlanePiccolo } from './SwimlanePiccolo';

/** What the style sheet of the rows reads. */
export const getSwimlaneVariables = (inset: number = dimensions.screen.container.paddingHorizontal) =>
  ({ '--inset': `${inset}px`, '--motion': `${motion.regularMs}ms ${motion.easeOut}` }) as CSSProperties;

const variables = getSwimlaneVariables();

interface SwimlaneStackProps extends RowsProps {
  /** Scrolls along above the first row. */
  readonly header?: ReactNode;
  readonly headerHeight?: number;
}

/** The rows of the touch interface. Each is released, for good, when it comes within a screen of being seen. */
export function SwimlaneStack({ rows, onItemsNeeded, header, headerHeight = 0 }: SwimlaneStackProps) {
  const { height } = useScreenInfo().size;
  const paddingBottom = useExtraBottomHeight(useSafeAreaInsetsFixed().bottom);
  const [farthest, setFarthest] = useState(0);
  const onScroll = ({ currentTarget: { scrollTop } }: UIEvent) => {
    if (scrollTop > farthest + height / 4) setFarthest(scrollTop);
  };

  let top = headerHeight;
  return (
    <div className="swimlane-stack" style={{ ...variables, paddingBottom }} onScroll={onScroll}>
      {header}
      {rows.map((row) => {
        const isReleased = top < farthest + 2 * height;
        top += row.height;
        return <SwimlanePiccolo key={row.id} row={row} isReleased={isReleased} onItemsNeeded={onItemsNeeded} />;
      })}
    </div>
  );
}
