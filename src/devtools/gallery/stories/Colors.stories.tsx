/*
 * Lists theme colours as swatches with their path and value, taken from either the built-in
 * palette or the full style tree. Nested objects are flattened into rows first, and each swatch
 * lies on a two-tone ground that reveals transparency.
 */
import { isRecord } from '../../../core/wire';
import { View } from '../../../ui/foundation/elements/View';
import { getValue } from '../../../ui/foundation/getValue';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { builtInPalette } from '../../../ui/foundation/theme/palette';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimens } from '../Specimen';

/**
 * `shades` is left out of the tree, so its colours get no rows.
 */
const treeUpdater = new LaterStylesUpdater(({ shades, ...tree }) => tree);

const styles = createStyles({
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    width: getValue({ defaultValue: 468, mobile: 366 }),
    padding: 6,
  },
  // Half dark, half light, to show how much of a colour is see-through.
  ground: { borderWidth: 1, borderColor: '#666', backgroundImage: 'linear-gradient(#000 70%, #ccc 70%)' },
  swatch: { width: 64, height: 44 },
  texts: { flex: 1, marginStart: 12 },
  text: { fontSize: 16, lineHeight: 20 },
});

/**
 * Walks depth first and collects strings: `{ icon: { idle: '#fff' } }` gives `['icon.idle',
 * '#fff']`. Values that are neither strings nor records give an empty list, which `flatMap` drops.
 */
function listColors(node: unknown, path: readonly string[] = []): [path: string, color: string][] {
  if (typeof node === 'string') return [[path.join('.'), node]];
  return isRecord(node) ? Object.entries(node).flatMap(([name, child]) => listColors(child, [...path, name])) : [];
}

function Swatches({ source }: { readonly source: string }) {
  // The hook runs even when the palette is shown, because hooks must be called in the same order
  // on every render.
  const tree = useStyles(treeUpdater);
  return (
    <Specimens>
      {listColors(source === 'tree' ? tree : builtInPalette).map(([path, color]) => (
        <View key={path} style={styles.entry}>
          <View style={styles.ground}>
            <View style={[styles.swatch, { backgroundColor: color }]} />
          </View>
          <View style={styles.texts}>
            <ZorvanText style={styles.text}>{path}</ZorvanText>
            <ZorvanText style={styles.text}>{color}</ZorvanText>
          </View>
        </View>
      ))}
    </Specimens>
  );
}

export default defineStories({
  component: Swatches,
  args: { source: 'palette' },
  stories: { Palette: {}, Tree: { source: 'tree' } },
});
