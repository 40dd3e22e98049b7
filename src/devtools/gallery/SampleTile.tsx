import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { dimensions } from '../../ui/foundation/dimensions';
import { size } from '../../ui/foundation/scales';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../ui/kit/Interactive';
import type { FiniteListItem } from '../../ui/kit/lists/finite/finiteListProps';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { action } from './actionLog';

const { margins, radius, opacity } = dimensions;

/** With the space around it. */
export const sampleSlot = { width: size(280, 120), height: size(120, 72) };

const stylesUpdater = new StylesUpdater(({ button: { primary }, defaultColors }) =>
  createStyles({
    slot: { ...sampleSlot, padding: margins.small },
    tile: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.large,
      backgroundColor: transparent(defaultColors.text, opacity.xxxlow),
    },
    focused: { backgroundColor: primary.background.focused },
    focusedText: { color: primary.text.focused },
  }),
);

export function countTo(count: number): number[] {
  return Array.from({ length: count }, (_, index) => index);
}

/** Something to fill lists with. Its name is its text, its test id and its action. */
export function SampleTile({ name, style }: { readonly name: string; readonly style?: StyleProp<ViewStyle> }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.slot, style]}>
      <Interactive testID={name} onPress={action(name)} style={styles.tile} styleFocused={styles.focused}>
        {(isFocused) => <ZorvanText style={isFocused && styles.focusedText}>{name}</ZorvanText>}
      </Interactive>
    </View>
  );
}

function SampleEntry({ name, isFocused }: { readonly name?: string; readonly isFocused: boolean }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.slot}>
      <View style={[styles.tile, isFocused && styles.focused]}>
        <ZorvanText style={isFocused && styles.focusedText}>{name}</ZorvanText>
      </View>
    </View>
  );
}

/** The same look for a `FiniteList`, which holds the focus for its items and placeholders. */
export function renderSampleEntry({ item, focused }: { readonly item?: FiniteListItem; readonly focused: boolean }) {
  return <SampleEntry name={item?.id} isFocused={focused} />;
}
