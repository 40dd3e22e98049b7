import { memo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isChannel, isEvent, isRecording, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PictureType } from '../../../model/pictures/Picture';
import { IconType } from '../../../ui/kit/icon/IconType';
import { SwimlaneItemType } from '../data/Swimlane';
import { getChannelNumber, getMediaInfo, getShownName } from '../info/mediaInfo';
import { FadingPicture } from './FadingPicture';
import { getLogoUrl, getPosterUrl } from './pictures';
import type { TilePlace } from './Tile';
import { Tile } from './Tile';
import { getMediaTilePosterSize } from './tileDimensions';
import { useAiring } from './useAiring';

export interface MediaTileProps extends TilePlace {
  readonly media: MediaObject;
  readonly isOnNow: boolean;
  /** Another one draws the same item again. */
  readonly revision?: number;
}

/** The tile of any item, by its kind. */
export const MediaTile = memo(function MediaTile({ media, isOnNow, ...place }: MediaTileProps) {
  if (isChannel(media) || isEvent(media)) return <CurrentEventTile media={media} isOnNow={isOnNow} {...place} />;
  return (
    <Tile
      {...place}
      title={getShownName(media)}
      info={getMediaInfo(media)}
      pictureUrl={getTilePictureUrl(media, place)}
      isBlocked={media.isBlocked()}
      placeholderIcon={IconType.Films}
      progress={((isTitle(media) || isRecording(media)) && media.progress) || undefined}
    />
  );
});

function CurrentEventTile({ media, isOnNow, ...place }: MediaTileProps) {
  const { channel, event } = useAiring(media, isOnNow);
  if (event && isEvent(media)) return <EventTile event={event} channel={channel} {...place} />;
  return channel && <ChannelTile channel={channel} event={event} {...place} />;
}

function EventTile({ event, channel, ...place }: TilePlace & { event: EventObject; channel?: ChannelObject }) {
  // The name of the day follows the language.
  useTranslation();
  return (
    <Tile
      {...place}
      title={getShownName(event)}
      info={getMediaInfo(event)}
      pictureUrl={getTilePictureUrl(event, place)}
      isBlocked={event.isBlocked()}
      placeholderIcon={IconType.Tv}
      progress={event.isNow ? event.progress : event.viewedProgress || undefined}
    >
      {channel && <FadingPicture url={getLogoUrl(channel)} className="tile-corner-logo" />}
    </Tile>
  );
}

/** Complete without a programme, whose picture comes up behind the logo once the guide has answered. */
function ChannelTile({ channel, event, ...place }: TilePlace & { channel: ChannelObject; event?: EventObject }) {
  const name = getShownName(channel);
  const number = getChannelNumber(channel);
  const isBlocked = channel.isBlocked() || (event?.isBlocked() ?? false);
  return (
    <Tile
      {...place}
      title={name}
      info={event ? getShownName(event) : ''}
      pictureUrl={event ? getTilePictureUrl(event, place) : ''}
      isBlocked={isBlocked}
      progress={event?.progress}
    >
      {!isBlocked && (
        <div className="tile-channel">
          <FadingPicture url={getLogoUrl(channel)} className="tile-logo" fallback={name} />
        </div>
      )}
      {number && <div className="tile-number">{number}</div>}
    </Tile>
  );
}

function getTilePictureUrl(media: MediaObject, { itemType }: TilePlace): string {
  const type = itemType === SwimlaneItemType.Vertical ? PictureType.Vertical : PictureType.Tile;
  return getPosterUrl(media, type, getMediaTilePosterSize(itemType));
}
