import type { MouseEvent, UIEvent } from 'react';
import { memo, useEffect, useMemo, useState } from 'react';
import { useSafeAreaInsetsFixed } from '../../foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../foundation/navigation/bottomSpace';
import { findRowItem } from './findRowItem';
import type { LinesProps } from './Lines';
import type { Row } from './Row';
import { RowItems } from './RowItems';
import { getSwimlaneVariables } from './SwimlaneStack';
import { useSelectedMark } from './useSelectedMark';

export function LinesPiccolo({ lines, columnCount, height, inset, header, onItemsNeeded }: LinesProps) {
  const paddingBottom = useExtraBottomHeight(useSafeAreaInsetsFixed().bottom);
  const tops = useMemo(() => {
    const ends = [0];
    for (const line of lines) ends.push((ends[ends.length - 1] ?? 0) + line.height);
    return ends;
  }, [lines]);
  const findLine = (y: number) => Math.max(0, tops.findIndex((top) => top > y) - 1);

  // In screens, one of which is mounted on each side of that in sight, for a fling to run into.
  const [screen, setScreen] = useState(0);
  const bottom = (screen + 3) * height;
  const isAtEnd = (tops[lines.length] ?? 0) <= bottom;
  const to = isAtEnd ? lines.length : findLine(bottom) + 1;
  const neededCount = (isAtEnd ? to + 1 : to) * columnCount;
  useEffect(() => onItemsNeeded?.(neededCount), [onItemsNeeded, neededCount]);

  const onScroll = ({ currentTarget: { scrollTop, firstElementChild } }: UIEvent) =>
    setScreen(Math.max(0, Math.floor((scrollTop - (firstElementChild?.clientHeight ?? 0)) / height)));
  const onClick = ({ target }: MouseEvent) => {
    const place = findRowItem(target);
    const line = place && lines[Number(place.rowId)];
    if (line && place.index < line.items.length) line.onPress(line.items[place.index]);
  };

  return (
    <div className="swimlane-stack" style={{ ...getSwimlaneVariables(inset), paddingBottom }} onScroll={onScroll}>
      <div>{header}</div>
      {/* biome-ignore lint/a11y: these are the clicks of the items, which are buttons */}
      <div className="swimlane-lines" style={{ height: tops[lines.length] }} onClick={onClick}>
        {lines.slice(findLine((screen - 1) * height), to).map((row) => (
          <Line key={row.id} row={row} top={tops[Number(row.id)] ?? 0} columnCount={columnCount} />
        ))}
      </div>
    </div>
  );
}

interface LineProps {
  readonly row: Row;
  readonly top: number;
  readonly columnCount: number;
}

const Line = memo(function Line({ row, top, columnCount }: LineProps) {
  return (
    <div ref={useSelectedMark(row)} className="swimlane-line" style={{ top }} data-row={row.id}>
      {row.header}
      <div className="swimlane-strip">
        <RowItems row={row} from={0} to={columnCount} />
      </div>
    </div>
  );
});
