import { useMemo } from 'react';
import type { MediaObject } from '../../model/media/MediaObject';
import { isPhone } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { Grid } from '../../ui/kit/rows/Grid';
import { useBrowseTheme } from '../browse/browseTheme';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { NowContext, useBeat } from '../browse/now';
import { tileDimensions } from '../browse/tiles/tileDimensions';
import { createMediaRow } from '../browse/tiles/useMediaRows';
import { MediaList } from './MediaList';

interface ItemsGridProps {
  /** Another list, such as one that is filtered otherwise, wants another one. */
  readonly id: string;
  /** Tells whoever plays an item where the viewer found it. */
  readonly title: string;
  readonly items: readonly MediaObject[];
  /** What lies above it on a big screen. */
  readonly top: number;
  /** Must be stable. */
  readonly onPress: (media: MediaObject, swimlane: Swimlane) => void;
}

/** A list that is at hand as a whole, unlike that of `MediaGrid`. */
export function ItemsGrid({ id, title, items, top, onPress }: ItemsGridProps) {
  const theme = useBrowseTheme();
  const nowMs = useBeat();
  const { width, height } = useScreenInfo().size;
  const row = useMemo(
    () => createMediaRow({ id, title, itemType: SwimlaneItemType.Default, isOnNow: false, items }, onPress),
    [id, title, items, onPress],
  );
  // The screen has the title already.
  const layout = { header: undefined, headerHeight: 0, width, height: height - top, focusOnAppear: true };
  return (
    <NowContext value={nowMs}>
      <div style={{ ...theme, display: 'flex', flexDirection: 'column', flex: 1, minHeight: 0 }}>
        {isPhone ? (
          <MediaList key={id} {...row} {...layout} swimlane={row.swimlane} />
        ) : (
          <Grid
            key={id}
            {...row}
            {...layout}
            itemSize={{ width: row.frameSize.width, height: row.height - row.headerHeight }}
            minimumSpacing={tileDimensions.gap}
            maximumSpacing={dimensions.margins.large}
            rowSpacing={0}
          />
        )}
      </div>
    </NowContext>
  );
}
