/*
 * Puts a filter's name beside a button that shows its current value. It knows nothing of the
 * filter's type: the caller supplies finished texts and decides what a press opens.
 */
import { dimensions } from '../../../foundation/dimensions';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { TextType } from '../../../foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { ZorvanText } from '../../text/ZorvanText';

interface Props {
  readonly label: string;
  readonly buttonText: string;
  readonly onPress: () => void;
  readonly style?: StyleProp;
}

const { margins } = dimensions;

/**
 * The label's colour comes from the theme, so it is read through `useStyles` inside the component.
 */
const stylesUpdater = new StylesUpdater(({ defaultColors }) =>
  createStyles({
    label: { color: defaultColors.text, marginEnd: margins.large },
  }),
);

/** A filter's name, and its value on a button. */
export function FilterButton({ label, buttonText, onPress, style }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[defaultStyles.row, style]}>
      <ZorvanText textType={TextType.SubheadBold} style={styles.label}>
        {label}
      </ZorvanText>
      <ZorvanButton text={buttonText} onPress={onPress} />
    </View>
  );
}
