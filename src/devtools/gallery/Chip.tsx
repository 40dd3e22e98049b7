import { dimensions } from '../../ui/foundation/dimensions';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { Interactive } from '../../ui/kit/Interactive';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

interface Props {
  readonly text: string;
  readonly isSelected?: boolean;
  readonly onPress: () => void;
}

const { margins, radius } = dimensions;

// The gallery's own colours: what belongs to the tool must not be taken for the theme.
const styles = createStyles({
  chip: {
    margin: margins.small,
    paddingVertical: margins.medium,
    paddingHorizontal: margins.large,
    borderRadius: radius.large,
    backgroundColor: '#d9d4d4',
  },
  selected: { backgroundColor: '#ffd98a' },
  focused: { boxShadow: '0 0 0 3px #000, 0 0 0 7px #fff' },
  text: { color: '#000' },
});

/** The gallery's own button, which keeps working while the kit's are being changed. */
export function Chip({ text, isSelected, onPress }: Props) {
  return (
    <Interactive style={[styles.chip, isSelected && styles.selected]} styleFocused={styles.focused} onPress={onPress}>
      <ZorvanText textType={TextType.TileInfo} numberOfLines={1} style={styles.text}>
        {text}
      </ZorvanText>
    </Interactive>
  );
}
