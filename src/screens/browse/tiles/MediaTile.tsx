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
import { getMediaInfo, getShownName } from '../info/mediaInfo';
import { ChannelLogo } from './ChannelLogo';
import { MediaTileType } from './MediaTileType';
import type { MediaTileProps } from './mediaTileProps';
import { getTilePictureUrl } from './pictures';
import { PictureSign, Tile } from './Tile';
import { useAiring } from './useAiring';

/** The first row of a start can do without their code. */
const LaterTile = zorvanLazy<MediaTileProps>(async () => (await withAllTexts(import('./LaterTile'))).LaterTile, null);

/** The tile of any item, by its kind. */
export const MediaTile = memo(function MediaTile(props: MediaTileProps) {
  const { media, itemType } = props;
  const isBlocked = useMediaPCBlocked(media);
  if (isChannel(media) && !props.showsProgrammes) return <ChannelTile {...props} media={media} />;
  if (isChannel(media) || isEvent(media)) return <CurrentEventTile {...props} />;
  if (isRecording(media) || isLiveEvent(media) || isSportEvent(media)) return <LaterTile {...props} />;
  return (
    <Tile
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
  if (event) return <EventTile {...props} media={event} channel={channel} isOfChannel={isChannel(props.media)} />;
  return channel && <ChannelTile {...props} media={channel} />;
}

interface EventTileProps extends MediaTileProps {
  readonly media: EventObject;
  readonly channel?: ChannelObject;
  /** It stands for its channel, whose logo is its picture. */
  readonly isOfChannel: boolean;
}

function EventTile({ channel, isOfChannel, ...props }: EventTileProps) {
  const { media: event, itemType } = props;
  return (
    <Tile
      {...props}
      channel={isOfChannel ? undefined : channel}
      title={getShownName(event, props)}
      info={getMediaInfo(event)}
      pictureUrl={isOfChannel ? '' : getTilePictureUrl(event, itemType)}
      // Nothing else would tell the channel.
      fallback={isOfChannel && channel ? <ChannelLogo channel={channel} fallback={getShownName(channel)} /> : undefined}
      isBlocked={useMediaPCBlocked(event)}
      progress={getPlaybackProgress(event) || undefined}
    />
  );
}

function ChannelTile(props: MediaTileProps & { readonly media: ChannelObject }) {
  const { media: channel } = props;
  return (
    <Tile
      {...props}
      title={getShownName(channel, props)}
      info=""
      pictureUrl=""
      fallback={<ChannelLogo channel={channel} fallback={<PictureSign media={channel} />} />}
      isBlocked={channel.isBlocked()}
    />
  );
}
