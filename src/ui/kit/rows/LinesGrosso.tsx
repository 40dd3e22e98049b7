import { useMemo } from 'react';
import type { Direction } from '../input/nativeActions';
import type { LinesProps } from './Lines';
import { OpenWall } from './OpenWall';

/** Lines whose items are asked for before the focus gets near them. */
const LINES_AHEAD = 4;

const canLeave = (_direction: Direction, isRepeat: boolean) => !isRepeat;

export function LinesGrosso({ lines, header, headerHeight = 0, ...props }: LinesProps) {
  const { columnCount, onItemsNeeded, onFocusMove, onHover, onFocusRest } = props;
  const rows = useMemo(() => {
    const [first, ...others] = lines;
    if (!header || !first) return lines;
    const headers = (
      <>
        {header}
        {first.header}
      </>
    );
    const height = first.height + headerHeight;
    return [{ ...first, header: headers, headerHeight: first.headerHeight + headerHeight, height }, ...others];
  }, [lines, header, headerHeight]);
  const toIndex = (line: string, column: number) => Number(line) * columnCount + column;
  return (
    <OpenWall
      {...props}
      rows={rows}
      canLeave={canLeave}
      onItemsNeeded={(line) => onItemsNeeded?.(toIndex(line, (1 + LINES_AHEAD) * columnCount))}
      onFocusMove={(line, column = 0) => onFocusMove?.(line === undefined ? undefined : toIndex(line, column))}
      onHover={(line) => onHover?.(line !== undefined)}
      onFocusRest={(focused) => onFocusRest?.(focused?.item)}
    />
  );
}
