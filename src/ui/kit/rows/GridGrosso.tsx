import { dimensions } from '../../foundation/dimensions';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import type { Direction } from '../input/nativeActions';
import type { GridProps } from './Grid';
import { OpenWall } from './OpenWall';
import { useGridLines } from './useGridLines';
import { ItemWidthContext } from './useItemPlace';

/** Lines whose items are asked for before the focus gets near them. */
const LINES_AHEAD = 4;

const canLeaveGrid = (_direction: Direction, isRepeat: boolean) => !isRepeat;

export function GridGrosso(props: GridProps) {
  const { size } = useScreenInfo();
  const { width = size.width, height = size.height, inset = dimensions.screen.container.paddingHorizontal } = props;
  const { onItemsNeeded, onFocusMove, onFocusRest } = props;
  const { lines, columnCount, indent, itemWidth } = useGridLines(props, { width: width - 2 * inset, height });
  const toIndex = (line: string, column: number) => Number(line) * columnCount + column;
  return (
    <ItemWidthContext value={itemWidth}>
      <OpenWall
        rows={lines}
        columnCount={columnCount}
        width={width}
        height={height}
        inset={inset + indent}
        focusOnAppear={props.focusOnAppear}
        canLeave={canLeaveGrid}
        onItemsNeeded={(line) => onItemsNeeded?.(toIndex(line, (1 + LINES_AHEAD) * columnCount))}
        onFocusMove={(line, column = 0) => onFocusMove?.(line === undefined ? undefined : toIndex(line, column))}
        onFocusRest={(focused) => onFocusRest?.(focused?.item)}
      />
    </ItemWidthContext>
  );
}
