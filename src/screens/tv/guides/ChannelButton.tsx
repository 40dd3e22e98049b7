import type { CSSProperties } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { Size } from '../../../model/pictures/Picture';
import { getChannelNumber } from '../../browse/info/mediaInfo';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { getLogoUrl } from '../../browse/tiles/pictures';

interface ChannelButtonProps {
  readonly channel: ChannelObject;
  /** In its line of the list. */
  readonly index?: number;
  readonly size: Size;
  readonly place?: CSSProperties;
  readonly showsNumber?: boolean;
}

/** A channel to choose, in a list of them. */
export function ChannelButton({ channel, index = 0, size, place, showsNumber }: ChannelButtonProps) {
  const { id, name, isSubscribed } = channel;
  const number = showsNumber && getChannelNumber(channel);
  return (
    <button
      type="button"
      className="guide-button channel-button"
      style={{ ...size, ...place }}
      data-index={index}
      data-channel={id}
      data-dimmed={!isSubscribed}
      data-testid={`button_channel_${humanCaseToSnakeCase(name)}`}
      aria-label={number ? `${number} ${name}` : name}
    >
      <FadingPicture
        url={getLogoUrl(channel)}
        className="channel-logo-picture"
        fallback={<span className="channel-button-name">{name}</span>}
      />
      {number && <span className="channel-button-number">{number}</span>}
    </button>
  );
}
