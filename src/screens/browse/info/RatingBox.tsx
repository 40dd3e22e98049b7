import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, radius, opacity } = dimensions;

const stylesUpdater = new StylesUpdater(({ promotionalBanner }) =>
  createStyles({
    box: {
      flexShrink: 0,
      marginStart: margins.medium,
      paddingHorizontal: margins.small,
      borderWidth: isBigScreen ? 2 : 1,
      borderStyle: 'solid',
      borderRadius: radius.small,
      borderColor: transparent(promotionalBanner.metadata.text, opacity.low),
    },
  }),
);

/** An age rating after a line of facts. Nothing for an item without one. */
export function RatingBox({ rating, style }: { readonly rating?: string; readonly style?: StyleProp }) {
  const styles = useStyles(stylesUpdater);
  if (!rating) return null;
  return (
    <ZorvanText textType={TextType.PosterTag} style={[styles.box, style]}>
      {rating}
    </ZorvanText>
  );
}
