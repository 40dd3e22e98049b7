import { memo } from 'react';
import { withAllTexts } from '../../../i18n/translationLoader';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent, isRecording, isSportEvent, isTitle } from '../../../model/media/guards';
import { getPlaybackProgress } from '../../../model/media/mediaProgress';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { SwimlaneItemType } from '../data/Swimlane';
import { getChannelNumber, getMediaInfo, getShownName, getSynopsis, joinInfo } from '../info/mediaInfo';
import { ChannelLogo } from './ChannelLogo';
import { ChannelMark } from './ChannelMark';
import { MediaTileType } from './MediaTileType';
import type { MediaTileProps } from './mediaTileProps';
import { getTilePictureUrl } from './pictures';
import { Tile } from './Tile';
import { useAiring } from './useAiring';

/** The first row of a start can do without their code. */
const LaterTile = zorvanLazy<MediaTileProps>(async () => (await withAllTexts(import('./LaterTile'))).LaterTile, null);

/** The tile of any item, by its kind. */
export const MediaTile = memo(function MediaTile(props: MediaTileProps) {
  const { media, itemType } = props;
  const isBlocked = useMediaPCBlocked(media);
  if (isChannel(media) || isEvent(media)) return <CurrentEventTile {...props} />;
  if (isRecording(media) || isLiveEvent(media) || isSportEvent(media)) return <LaterTile {...props} />;
  return (
    <Tile
      synopsis={getSynopsis(media)}
      {...props}
      title={getShownName(media, props)}
      // A tall tile is wide enough for an episode's length too.
      info={getMediaInfo(media, itemType === SwimlaneItemType.Tall ? MediaTileType.Episode : undefined)}
      pictureUrl={getTilePictureUrl(media, itemType)}
      isBlocked={isBlocked}
      progress={(isTitle(media) && media.progress) || undefined}
    >
      {isTitle(media) && media.isTrailer && !isBlocked && (
        <div className="tile-trailer">
          <Icon type={IconType.Trailer} size={dimensions.tile.iconHeight} shadow />
        </div>
      )}
    </Tile>
  );
});

function CurrentEventTile(props: MediaTileProps) {
  const { channel, event } = useAiring(props.media, props.isOnNow ?? false);
  if (event && isEvent(props.media)) return <EventTile {...props} media={event} channel={channel} />;
  return channel && <ChannelTile {...props} media={channel} event={event} />;
}

function EventTile({ channel, ...props }: MediaTileProps & { media: EventObject; channel?: ChannelObject }) {
  const { media: event, itemType } = props;
  return (
    <Tile
      {...props}
      title={getShownName(event, props)}
      info={getMediaInfo(event)}
      synopsis={getSynopsis(event)}
      pictureUrl={getTilePictureUrl(event, itemType)}
      isBlocked={event.isBlocked()}
      progress={getPlaybackProgress(event) || undefined}
    >
      <ChannelMark channel={channel} />
    </Tile>
  );
}

/** Complete without a programme, whose picture comes up behind the logo once the guide has answered. */
function ChannelTile({ event, ...props }: MediaTileProps & { media: ChannelObject; event?: EventObject }) {
  const { media: channel, itemType } = props;
  const name = getShownName(channel, props);
  const number = getChannelNumber(channel);
  const isEventBlocked = useMediaPCBlocked(event);
  const isBlocked = channel.isBlocked() || isEventBlocked;
  return (
    <Tile
      {...props}
      // Nothing marks the channel itself.
      media={event}
      title={name}
      info={joinInfo([event && getShownName(event)])}
      synopsis={event && getSynopsis(event)}
      pictureUrl={event ? getTilePictureUrl(event, itemType) : ''}
      fallback={null}
      isBlocked={isBlocked}
      progress={event?.progress}
    >
      {!isBlocked && (
        <div className="tile-channel">
          <ChannelLogo channel={channel} fallback={name} />
        </div>
      )}
      {number && <div className="tile-number">{number}</div>}
    </Tile>
  );
}
