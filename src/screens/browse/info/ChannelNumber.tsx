import type { ChannelObject } from '../../../model/media/ChannelObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getChannelNumber } from './mediaInfo';

const { margins, radius } = dimensions;
const SIZE = getLineHeight(TextType.TileSubhead);

const stylesUpdater = new LaterStylesUpdater(({ channelNumber }) =>
  createStyles({
    number: {
      alignSelf: 'center',
      minWidth: SIZE,
      paddingHorizontal: margins.small,
      borderRadius: radius.small,
      backgroundColor: channelNumber.background,
      color: channelNumber.text,
      textAlign: 'center',
    },
  }),
);

/** Nothing for a channel without one. */
export function ChannelNumber({ channel, style }: { readonly channel: ChannelObject; readonly style?: StyleProp }) {
  const styles = useStyles(stylesUpdater);
  const number = getChannelNumber(channel);
  return (
    number && (
      <ZorvanText textType={TextType.TileSubhead} testID="channel_number" style={[styles.number, style]}>
        {number}
      </ZorvanText>
    )
  );
}
