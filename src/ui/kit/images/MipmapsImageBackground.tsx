import { memo } from 'react';
import { ZorvanAnimated } from '../../foundation/animation/ZorvanAnimated';
import { View } from '../../foundation/elements/View';
import { defaultStyles } from '../../foundation/theme/createStyles';
import type { Mipmap } from './mipmaps';
import { useMipmapsTabs } from './useMipmapsTabs';
import { ZorvanImage } from './ZorvanImage';

export interface MipmapsImageBackgroundProps {
  readonly mipmaps: readonly Mipmap[];
  readonly visible?: boolean;
}

/** Fills its parent with a picture that sharpens as its larger sizes arrive. */
export const MipmapsImageBackground = memo(function MipmapsImageBackground(props: MipmapsImageBackgroundProps) {
  const { mipmaps, visible = true } = props;
  // An item without a picture must not stand before that of the item before.
  const { mipmapsTabs } = useMipmapsTabs({ mipmaps, visible: visible && mipmaps.length > 0 });
  return (
    <View style={defaultStyles.fill}>
      {mipmapsTabs.map(({ tabOpacity, mipmap, loadId, onMipmapLoadEnd }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the two layers never change places
        <ZorvanAnimated.View key={index} style={[defaultStyles.fill, { opacity: tabOpacity }]}>
          {mipmap?.source && (
            <ZorvanImage key={loadId} source={mipmap.source} style={defaultStyles.fill} onLoad={onMipmapLoadEnd} />
          )}
        </ZorvanAnimated.View>
      ))}
    </View>
  );
});
