import type { ReactNode } from 'react';
import { useState } from 'react';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { MediaType } from '../../model/media/mediaTypes';
import type { Picture } from '../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../model/pictures/Picture';
import { getConfiguredPictures } from '../../model/pictures/pictureSelection';
import { dimensions } from '../../ui/foundation/dimensions';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';

const STYLE = { width: '100%', height: '100%', objectFit: 'contain' } as const;

/** As large as a video. Empty where there is none. */
export function useChannelPictureUrl(media: { readonly pictures: readonly Picture[] }, type: PictureType): string {
  const size = dimensions.videoSize(useScreenInfo().trueSize.width);
  return mw.catalog.getPictureUrl({ media, type, size, mode: PictureMode.FIT });
}

/** What a channel has to look at without a stream. Its logos would only be blown up. */
export function useStationPictureUrl({ pictures }: ChannelObject): string {
  const logoTypes = mw.configuration.getPictureTypes(MediaType.Channel, PictureType.Logo);
  const isLogo = ({ type }: Picture) => logoTypes.some((logoType) => logoType.toLowerCase() === type.toLowerCase());
  const others = pictures.filter((picture) => !isLogo(picture));
  const wanted = getConfiguredPictures(others, MediaType.Channel, PictureType.Horizontal);
  return useChannelPictureUrl({ pictures: wanted }, PictureType.Horizontal);
}

interface ChannelPictureProps {
  readonly url: string;
  /** Shown without an address, and for a picture that can't be had. */
  readonly fallback: ReactNode;
}

/** Fills its parent where the channel has no moving picture. */
export function ChannelPicture({ url, fallback }: ChannelPictureProps) {
  const [brokenUrl, setBrokenUrl] = useState('');
  if (!url || url === brokenUrl) return fallback;
  return <img key={url} src={url} alt="" style={STYLE} onError={() => setBrokenUrl(url)} />;
}
