import type { ChannelObject } from '../../../model/media/ChannelObject';
import { getShownName } from '../info/mediaInfo';
import { FadingPicture } from './FadingPicture';
import { getLogoUrl } from './pictures';

/** Tells where a programme is on. */
export function ChannelMark({ channel }: { readonly channel: ChannelObject }) {
  return (
    <div className="tile-source">
      <FadingPicture url={getLogoUrl(channel)} className="tile-source-logo" fallback={getShownName(channel)} />
    </div>
  );
}
