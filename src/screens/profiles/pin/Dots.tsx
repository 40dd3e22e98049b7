import { isBigScreen } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { margins } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';

interface Props {
  readonly count: number;
  readonly filled: number;
}

const SIZE = isBigScreen ? 12 : 8;

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    row: { flexDirection: 'row', justifyContent: 'center', direction: 'ltr' },
    dot: {
      width: SIZE,
      height: SIZE,
      marginHorizontal: margins.medium,
      borderRadius: SIZE / 2,
      borderWidth: isBigScreen ? 2 : 1,
      borderColor: popup.text,
    },
    filled: { backgroundColor: popup.text },
  }),
);

/** How much of a secret has been typed. */
export function Dots({ count, filled }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row} testID={`pin_dots_${filled}`}>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
        <View key={index} style={[styles.dot, index < filled && styles.filled]} />
      ))}
    </View>
  );
}
