import { useMemo, useState } from 'react';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { PictureMode, PictureType } from '../../model/pictures/Picture';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';

const styles = createStyles({ box: { alignItems: 'center', justifyContent: 'center' } });

const IMAGE_STYLE = { width: '100%', height: '100%', objectFit: 'contain' } as const;

export function ChannelLogo({ channel, width }: { readonly channel: ChannelObject; readonly width: number }) {
  const size = useMemo(() => dimensions.videoSize(width), [width]);
  const url = useMemo(
    () => mw.catalog.getPictureUrl({ media: channel, type: PictureType.Logo, size, mode: PictureMode.FIT }),
    [channel, size],
  );
  const [brokenUrl, setBrokenUrl] = useState('');
  return (
    <View style={[styles.box, size]}>
      {url && url !== brokenUrl ? (
        // A new element for each address: the old one would show the former logo until the next has come.
        <img key={url} src={url} alt="" decoding="async" style={IMAGE_STYLE} onError={() => setBrokenUrl(url)} />
      ) : (
        <Icon type={IconType.Tv} size={size.height / 2} />
      )}
    </View>
  );
}
