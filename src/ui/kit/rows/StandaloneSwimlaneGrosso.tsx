import { useMemo } from 'react';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import { Direction } from '../input/nativeActions';
import type { StandaloneSwimlaneProps } from './StandaloneSwimlane';
import { RowWall } from './Wall';
import './standaloneSwimlane.css';

const canLeaveRow = (direction: Direction) => direction === Direction.Up || direction === Direction.Down;

/** Beyond the row on both sides, for the ring around an item that is as high as the row. */
const OVERHANG = 24;

export function StandaloneSwimlaneGrosso({ row, width, ...props }: StandaloneSwimlaneProps) {
  const screenWidth = useScreenInfo().size.width;
  return (
    <div className="standalone-swimlane" style={{ height: row.height }}>
      <RowWall
        {...props}
        rows={useMemo(() => [row], [row])}
        width={width ?? screenWidth}
        height={row.height + 2 * OVERHANG}
        canLeave={canLeaveRow}
      />
    </div>
  );
}
