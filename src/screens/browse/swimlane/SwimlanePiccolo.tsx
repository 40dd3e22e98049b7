import type { MouseEvent, UIEvent } from 'react';
import { memo, useEffect, useState } from 'react';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import type { Swimlane, SwimlanesProps } from '../data/Swimlane';
import { SwimlaneTiles } from '../tiles/SwimlaneTiles';
import { findTileIndex } from '../tiles/Tile';
import { getSwimlaneHeight, getSwimlaneItemWidth, tileDimensions } from '../tiles/tileDimensions';
import './swimlane.css';

/** Screens of tiles that are mounted beyond the one in sight, for a fling to run into. */
const SCREENS_AHEAD = 2;

interface SwimlanePiccoloProps extends Omit<SwimlanesProps, 'swimlanes'> {
  readonly swimlane: Swimlane;
  /** Until it is, the row is its title and the room for its tiles. */
  readonly isReleased: boolean;
}

/** A row that the browser itself scrolls under the finger. */
export const SwimlanePiccolo = memo(function SwimlanePiccolo(props: SwimlanePiccoloProps) {
  const { swimlane, isReleased, onItemsNeeded, onPress } = props;
  const { id, title, items, itemType } = swimlane;
  const itemWidth = getSwimlaneItemWidth(itemType);
  const perScreen = Math.ceil(useScreenInfo().size.width / itemWidth);
  // An index and not a count of screens, because turning the device changes what a screen holds.
  const [first, setFirst] = useState(0);
  const from = Math.max(0, first - SCREENS_AHEAD * perScreen);
  const to = first + (1 + SCREENS_AHEAD) * perScreen;

  useEffect(() => {
    if (isReleased) onItemsNeeded(id, to + perScreen);
  }, [isReleased, onItemsNeeded, id, to, perScreen]);

  const onScroll = ({ currentTarget }: UIEvent) => {
    // Right to left, the offset counts down from 0.
    const index = Math.floor(Math.abs(currentTarget.scrollLeft) / itemWidth);
    setFirst(index - (index % perScreen));
  };
  const onClick = ({ target }: MouseEvent) => {
    const media = items[findTileIndex(target) ?? -1];
    if (media) onPress(media, swimlane);
  };

  return (
    <section className="swimlane" style={{ height: getSwimlaneHeight(itemType) }}>
      <h2 className="swimlane-title one-line" dir="auto">
        {title}
      </h2>
      {/* biome-ignore lint/a11y: these are the clicks of the tiles, which are buttons */}
      <div className="swimlane-scroller" aria-busy={items.length === 0} onScroll={onScroll} onClick={onClick}>
        <div className="swimlane-strip" style={{ width: Math.max(0, items.length * itemWidth - tileDimensions.gap) }}>
          {isReleased && <SwimlaneTiles swimlane={swimlane} from={from} to={to} />}
        </div>
      </div>
    </section>
  );
});
