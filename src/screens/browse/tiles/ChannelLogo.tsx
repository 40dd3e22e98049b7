import type { ReactNode } from 'react';
import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { FadingPicture } from './FadingPicture';
import { getLogoUrl } from './pictures';

interface ChannelLogoProps {
  readonly channel: ChannelObject;
  readonly fallback: ReactNode;
}

/** On the tile of a channel. It is faint where the channel may not be watched here. */
export function ChannelLogo({ channel, fallback }: ChannelLogoProps) {
  // The record of a row says nothing of it.
  const { isAvailableByPolicy } = mw.catalog.getChannelById(channel.id) ?? channel;
  const look = isAvailableByPolicy ? '' : 'tile-withheld';
  return (
    <FadingPicture
      url={getLogoUrl(channel)}
      className={`tile-logo ${look}`}
      fallback={<span className={look}>{fallback}</span>}
    />
  );
}
