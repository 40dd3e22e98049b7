import type { MouseEvent, UIEvent } from 'react';
import { memo, useEffect, useState } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { useSafeAreaInsetsFixed } from '../../foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../foundation/navigation/bottomSpace';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import { findRowItem } from './findRowItem';
import type { GridProps } from './Grid';
import type { Row } from './Row';
import { RowItems } from './RowItems';
import { getSwimlaneVariables } from './SwimlaneStack';
import { useGridLines } from './useGridLines';
import { ItemWidthContext } from './useItemPlace';
import { useSelectedMark } from './useSelectedMark';

/** Screens of lines that are mounted beyond the one in sight, for a fling to run into. */
const SCREENS_AHEAD = 1;

export function GridPiccolo({ header, headerHeight, ...props }: GridProps) {
  const { size } = useScreenInfo();
  const { width = size.width, inset = dimensions.screen.container.paddingHorizontal, onItemsNeeded } = props;
  const paddingBottom = useExtraBottomHeight(useSafeAreaInsetsFixed().bottom);
  const grid = useGridLines(props, { width: width - 2 * inset, height: size.height });
  const { lines, columnCount, indent, itemWidth } = grid;
  const lineHeight = lines[0]?.height ?? size.height;
  const perScreen = Math.ceil(size.height / lineHeight);
  const [first, setFirst] = useState(0);
  const to = first + (1 + SCREENS_AHEAD) * perScreen + 1;
  const neededCount = (to + perScreen) * columnCount;

  useEffect(() => onItemsNeeded?.(neededCount), [onItemsNeeded, neededCount]);

  const onScroll = ({ currentTarget: { scrollTop, firstElementChild } }: UIEvent) => {
    const line = Math.max(0, Math.floor((scrollTop - (firstElementChild?.clientHeight ?? 0)) / lineHeight));
    setFirst(line - (line % perScreen));
  };
  const onClick = ({ target }: MouseEvent) => {
    const place = findRowItem(target);
    const item = place && lines[Number(place.rowId)]?.items[place.index];
    if (item !== undefined) props.onPress(item);
  };

  return (
    <div
      className="swimlane-stack"
      style={{ ...getSwimlaneVariables(inset + indent), paddingBottom }}
      onScroll={onScroll}
    >
      <div>{header}</div>
      {/* biome-ignore lint/a11y: these are the clicks of the items, which are buttons */}
      <div className="swimlane-lines" style={{ height: lines.length * lineHeight }} onClick={onClick}>
        <ItemWidthContext value={itemWidth}>
          {lines.slice(Math.max(0, first - SCREENS_AHEAD * perScreen), to).map((row) => (
            <GridLine key={row.id} row={row} columnCount={columnCount} />
          ))}
        </ItemWidthContext>
      </div>
    </div>
  );
}

const GridLine = memo(function GridLine({ row, columnCount }: { readonly row: Row; readonly columnCount: number }) {
  return (
    <div
      ref={useSelectedMark(row)}
      className="swimlane-strip swimlane-line"
      style={{ top: Number(row.id) * row.height }}
      data-row={row.id}
    >
      <RowItems row={row} from={0} to={columnCount} />
    </div>
  );
});
