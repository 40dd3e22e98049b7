import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { getShownName } from '../info/mediaInfo';
import { FadingPicture } from './FadingPicture';
import { getLogoUrl } from './pictures';

/** Tells where a programme is on, unless the operator's interface has but one channel. */
export function ChannelMark({ channel }: { readonly channel: ChannelObject | undefined }) {
  if (!channel || mw.configuration.oneChannelUIEnabled) return null;
  return (
    <div className="channel-mark">
      <FadingPicture url={getLogoUrl(channel)} className="channel-mark-logo" fallback={getShownName(channel)} />
    </div>
  );
}
