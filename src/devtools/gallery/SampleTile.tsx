import type { Size } from '../../model/pictures/Picture';
import { dimensions } from '../../ui/foundation/dimensions';
import { size } from '../../ui/foundation/scales';
import { almostOpaque, transparent } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../ui/kit/Interactive';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { action } from './actionLog';

const { margins, radius, opacity } = dimensions;

/** With the space around it. */
export const sampleSlot = { width: size(280, 120), height: size(120, 72) };

const stylesUpdater = new StylesUpdater(({ button: { primary }, defaultColors }) =>
  createStyles({
    tile: {
      margin: margins.small,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.large,
      backgroundColor: transparent(defaultColors.text, opacity.xxxlow),
    },
    // The text takes its colour from the tile, and needn't render for the focus.
    focused: { backgroundColor: almostOpaque(primary.background.focused), color: primary.text.focused },
  }),
);

export function countTo(count: number): number[] {
  return Array.from({ length: count }, (_, index) => index);
}

/** Something to fill lists with. Its name is its text, its test id and its action. */
export function SampleTile({ name, slot = sampleSlot }: { readonly name: string; readonly slot?: Size }) {
  const styles = useStyles(stylesUpdater);
  const tileSize = { width: slot.width - 2 * margins.small, height: slot.height - 2 * margins.small };
  return (
    <Interactive testID={name} onPress={action(name)} style={[styles.tile, tileSize]} styleFocused={styles.focused}>
      <ZorvanText>{name}</ZorvanText>
    </Interactive>
  );
}
