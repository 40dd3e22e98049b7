import { useMemo, useState } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { builtInPalette } from '../../../ui/foundation/theme/palette';
import { Interactive } from '../../../ui/kit/Interactive';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { Popup } from '../../../ui/kit/modal/Popup';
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
    // A phone's row begins at the edge of the screen.
    ...(isBigScreen ? { marginEnd: gap } : { marginHorizontal: gap / 2 }),
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff2',
  },
  selected: { borderWidth: 3, borderColor: '#fff8' },
  focused: { backgroundColor: builtInPalette.icons, borderWidth: 6, borderColor: builtInPalette.base1 },
});

interface Props {
  readonly count: number;
  readonly firstSelected: number;
  readonly embeddedInPopup?: boolean;
}

function Plans({ count, firstSelected, embeddedInPopup }: Props) {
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
        embeddedInPopup={embeddedInPopup}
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

function Story(props: Props) {
  if (!props.embeddedInPopup) return <Plans {...props} />;
  return (
    <Popup visible width={1640} title="Choose a plan">
      <Plans {...props} />
    </Popup>
  );
}

export default defineStories<Props>({
  component: Story,
  args: { count: 7, firstSelected: 0 },
  stories: {
    Default: {},
    'Selected late': { count: 10, firstSelected: 8 },
    Fitting: { count: 1 },
    ...(isBigScreen && { 'In a popup': { embeddedInPopup: true } }),
  },
});
