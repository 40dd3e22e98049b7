import { useMemo } from 'react';
import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { PictureMode, PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { usePictureFailure } from '../../../ui/kit/images/usePictureFailure';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const styles = createStyles({
  box: { alignItems: 'center', justifyContent: 'center' },
  name: { textAlign: 'center' },
  unsubscribed: { opacity: dimensions.opacity.xlow },
  unavailable: { opacity: dimensions.opacity.xxlow },
});

const IMAGE_STYLE = { width: '100%', height: '100%', objectFit: 'contain' } as const;

/** The channel's logo, or else its name, which shows whether the channel can be watched. */
export function ChannelIcon({ channel, width }: { readonly channel: ChannelObject; readonly width: number }) {
  const size = useMemo(() => dimensions.videoSize(width), [width]);
  const url = useMemo(
    () => mw.catalog.getPictureUrl({ media: channel, type: PictureType.Logo, size, mode: PictureMode.FIT }),
    [channel, size],
  );
  const { onError, retry } = usePictureFailure(url);
  const { name, isSubscribed, isAvailableByPolicy } = channel;
  const look = !isSubscribed ? styles.unsubscribed : !isAvailableByPolicy && styles.unavailable;
  return (
    <View style={[styles.box, size]} testID="channel_icon">
      {url && !retry ? (
        // A new element for each address: the old one would show the former logo until the next has come.
        <img key={url} src={url} alt="" decoding="async" style={IMAGE_STYLE} onError={onError} />
      ) : (
        <ZorvanText textType={TextType.SubheadBold} numberOfLines={2} style={[styles.name, look]}>
          {name}
        </ZorvanText>
      )}
      {retry}
    </View>
  );
}
