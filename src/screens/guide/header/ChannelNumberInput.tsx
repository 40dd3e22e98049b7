import { memo } from 'react';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { dimensions, motion } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';

const face = {
  alignItems: 'center',
  justifyContent: 'center',
  backfaceVisibility: 'hidden',
  transitionProperty: 'transform',
  transitionDuration: `${2 * motion.regularMs}ms`,
} as const;

const stylesUpdater = new LaterStylesUpdater(({ channelIcon, tvScreen }) =>
  createStyles({
    face,
    number: { backgroundColor: channelIcon.background.default, borderRadius: dimensions.radius.large },
    digits: { color: tvScreen.channelNumberInput },
    shown: { transform: 'perspective(1000px) rotateY(0deg)' },
    front: { transform: 'perspective(1000px) rotateY(180deg)' },
    back: { transform: 'perspective(1000px) rotateY(-180deg)' },
  }),
);

interface ChannelNumberInputProps {
  readonly channel: ChannelObject;
  /** Those that have been typed. */
  readonly digits: string;
  readonly width: number;
}

/** The channel's logo, on whose back the viewer types another channel's number. */
export const ChannelNumberInput = memo(function ChannelNumberInput({
  channel,
  digits,
  width,
}: ChannelNumberInputProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={dimensions.videoSize(width)}>
      <View style={[defaultStyles.fill, styles.face, digits ? styles.front : styles.shown]}>
        <ChannelIcon channel={channel} width={width} />
      </View>
      <View style={[defaultStyles.fill, styles.face, styles.number, digits ? styles.shown : styles.back]}>
        <ZorvanText textType={TextType.PlayerTitle} testID="channel_number_input" style={styles.digits}>
          {digits}
        </ZorvanText>
      </View>
    </View>
  );
});
