import { dimensions } from '../../../ui/foundation/dimensions';
import type { Style } from '../../../ui/foundation/elements/style';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({
    note: {
      position: 'absolute',
      alignSelf: 'center',
      paddingHorizontal: margins.xLarge,
      paddingVertical: margins.medium,
      borderRadius: radius.max,
      backgroundColor: playerScreen.overlay,
      pointerEvents: 'none',
    },
  }),
);

interface Props {
  readonly testID: string;
  /** How far from the edges. It stands in the middle between those that aren't named. */
  readonly place: Style;
  readonly children: string;
}

/** A few words over the picture, which stay while the controls go. */
export function PictureNote({ testID, place, children }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZorvanText testID={testID} textType={TextType.BodyBold} style={[styles.note, place]}>
      {children}
    </ZorvanText>
  );
}
