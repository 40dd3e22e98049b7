import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { builtInPalette } from '../../../ui/foundation/theme/palette';
import { Interactive } from '../../../ui/kit/Interactive';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

const { width, height } = dimensions.payments.product.tile;
const gap = dimensions.margins.large;
const visibleItems = size(3, 1, 3);

const styles = createStyles({
  page: { paddingTop: 80, paddingHorizontal: isBigScreen ? 0 : gap },
  tile: {
    width,
    height,
    marginEnd: gap,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff2',
  },
  selected: { borderWidth: 3, borderColor: '#fff8' },
  focused: { backgroundColor: builtInPalette.icons, borderWidth: 6, borderColor: builtInPalette.base1 },
});

function Plans({ count, firstSelected }: { readonly count: number; readonly firstSelected: number }) {
  const items = useMemo(() => Array.from({ length: count }, (_, id) => ({ id, name: `Plan ${id}` })), [count]);
  const [selectedId, setSelectedId] = useState(firstSelected);
  return (
    <View style={styles.page}>
      <PagedList
        items={items}
        selectedItemId={selectedId}
        visibleItems={visibleItems}
        tileWidth={width}
        tileHeight={height}
        tileMargin={gap}
        containerWidth={visibleItems * (width + gap) - gap + 120}
        arrowMargin={gap}
        onFirstVisibleItemIndexChanged={action('first')}
        renderItem={({ item: { id, name }, onFocus }) => (
          <Interactive
            style={[styles.tile, id === selectedId && styles.selected]}
            styleFocused={styles.focused}
            focusPriority={Number(id === selectedId)}
            onFocus={onFocus}
            onPress={() => setSelectedId(id)}
          >
            <ZorvanText>{name}</ZorvanText>
          </Interactive>
        )}
      />
    </View>
  );
}

export default defineStories({
  component: Plans,
  args: { count: 7, firstSelected: 0 },
  stories: { Default: {}, 'Selected late': { count: 10, firstSelected: 8 }, Fitting: { count: 1 } },
});
