import { useCallback, useState } from 'react';
import { Log } from '../../core/log';
import type { MediaObject } from '../../model/media/MediaObject';
import { dimensions } from '../../ui/foundation/dimensions';
import { laterDimensions } from '../../ui/foundation/laterDimensions';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { BookmarkHandling } from '../../ui/frame/PlayRequest';
import { ports } from '../../ui/frame/ports';
import type { GridProps } from '../../ui/kit/rows/Grid';
import { Grid } from '../../ui/kit/rows/Grid';
import type { Swimlane } from '../browse/data/Swimlane';
import { getContentLocation } from '../browse/data/Swimlane';
import { MobileMediaTile } from '../browse/list/MobileMediaTile';
import { MediaMoreActionsPopup } from '../browse/popups/MediaMoreActionsPopup';

const { margins, screen } = dimensions;
const { pictures } = laterDimensions;

const itemHeight = pictures.mobileTile.default.height + 2 * margins.large;

export interface MediaListProps extends Omit<GridProps<MediaObject>, 'itemSize' | 'renderItem'> {
  readonly swimlane: Swimlane;
}

/** A phone has room for one column, whose items have their texts beside the picture. */
export function MediaList({ onPress, swimlane, ...grid }: MediaListProps) {
  const navigation = useNavigation();
  const { showEpisodeTitle, hide } = swimlane;
  const width = useScreenInfo().size.width - 2 * screen.container.paddingHorizontal;
  const [selected, setSelected] = useState<MediaObject>();
  const renderItem = useCallback(
    (media: MediaObject, column: number) => (
      <div key={column} className="list-place" style={{ width, height: itemHeight }}>
        <MobileMediaTile
          media={media}
          showEpisodeTitle={showEpisodeTitle}
          hide={hide}
          onPress={onPress}
          onMoreActionsPress={setSelected}
        />
      </div>
    ),
    [width, onPress, showEpisodeTitle, hide],
  );
  const restart = (media: MediaObject) => {
    ports
      .play({
        navigation,
        media,
        contentLocation: getContentLocation(swimlane),
        bookmarkHandling: BookmarkHandling.StartFromBeginning,
      })
      .catch((error) => Log.error('MediaList', error));
  };

  return (
    <>
      <Grid
        {...grid}
        itemSize={{ width, height: itemHeight }}
        renderItem={renderItem}
        renderPlaceholder={undefined}
        onPress={onPress}
      />
      {selected && (
        <MediaMoreActionsPopup
          media={selected}
          onMoreInfo={onPress}
          onRestart={restart}
          onClose={() => setSelected(undefined)}
        />
      )}
    </>
  );
}
