import { useMemo } from 'react';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import { Direction } from '../input/nativeActions';
import { OpenWall } from './OpenWall';
import type { StandaloneSwimlaneProps } from './StandaloneSwimlane';

const canLeaveRow = (direction: Direction) => direction === Direction.Up || direction === Direction.Down;

export function StandaloneSwimlaneGrosso({ row, width, ...props }: StandaloneSwimlaneProps) {
  const screenWidth = useScreenInfo().size.width;
  return (
    <OpenWall
      {...props}
      rows={useMemo(() => [row], [row])}
      width={width ?? screenWidth}
      height={row.height}
      canLeave={canLeaveRow}
    />
  );
}
