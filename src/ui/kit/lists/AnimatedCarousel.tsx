/*
 * Draws a horizontal list with enough padding at both sides for its first and last item to reach
 * the middle. The view is measured first, and the list is mounted only once a width is known. Two
 * indexes then work together: one is the selection handed to the list's control, the other is the
 * centre that the list reports back, which decides the slot drawn at full size.
 */
import type { ReactNode } from 'react';
import { useState } from 'react';
import { withinBoundaries } from '../../../core/numbers';
import { dimensions, motion } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { useChangeEffect } from '../../foundation/hooks/useChangeEffect';
import { useLazyEffect } from '../../foundation/hooks/useLazyEffect';
import { useViewSize } from '../../foundation/hooks/useViewLayout';
import { createStyles } from '../../foundation/theme/createStyles';
import { useControlledFlatList } from './useControlledFlatList';
import { ZorvanFlatList } from './ZorvanFlatList';

interface Props<Item> {
  readonly data: readonly Item[];
  readonly renderItem: (item: Item, index: number) => ReactNode;
  /** The width of a slot. */
  readonly itemSize: number;
  readonly itemHeight: number;
  readonly initialSelectedIndex?: number;
  /** Once for each `data`, when its items are drawn. */
  readonly onRendered?: () => void;
  readonly style?: StyleProp;
  readonly testID?: string;
}

const styles = createStyles({
  carousel: { alignSelf: 'stretch' },
  slot: {
    alignItems: 'center',
    justifyContent: 'center',
    transitionProperty: 'transform, opacity',
    transitionDuration: `${motion.regularMs}ms`,
    transitionTimingFunction: motion.easeOut,
  },
  aside: { opacity: dimensions.opacity.high, transform: [{ scale: 0.8 }] },
});

/** A short row whose selected item stands in the middle, at full size. Swipes and the focus bring another there. */
export function AnimatedCarousel<Item>(props: Props<Item>) {
  const { data, itemSize, itemHeight, initialSelectedIndex = 0 } = props;
  const [{ width }, onLayout] = useViewSize();
  const [selectedIndex, setSelectedIndex] = useState(initialSelectedIndex);
  // Kept apart from the selection, because the list alone reports it: the full-size slot follows
  // what really stands in the middle.
  const [centreIndex, setCentreIndex] = useState(initialSelectedIndex);
  // Both indexes outlive a change of `data`, so they are limited on reading: with 3 items a stored
  // 5 counts as 2, while the state itself stays 5.
  const limit = (index: number) => withinBoundaries(0, data.length - 1, index);
  const { key, ...control } = useControlledFlatList({
    keyPrefix: 'AnimatedCarousel',
    items: data,
    itemLength: itemSize,
    currentItemIndex: limit(selectedIndex),
    setCurrentItemIndex: setSelectedIndex,
    onCenterItemIndexChange: setCentreIndex,
  });
  // State takes its initial value only at mount, so a later change of the prop is copied in here.
  // The centre isn't set along with it, but waits for the list's report.
  useChangeEffect(() => setSelectedIndex(initialSelectedIndex), [initialSelectedIndex]);

  // The side padding derives from the width: 1000 with slots of 200 gives (1000 - 200) / 2 = 400
  // on each side. A slot wider than the view gets 0.
  const isMeasured = width > 0;
  // The callback isn't among the dependencies, so passing a new function alone doesn't call it
  // again.
  useLazyEffect(() => {
    if (isMeasured) props.onRendered?.();
  }, [isMeasured, data]);

  const slotSize = { width: itemSize, height: itemHeight };
  return (
    <View testID={props.testID} style={[styles.carousel, { height: itemHeight }, props.style]} onLayout={onLayout}>
      {isMeasured && (
        <ZorvanFlatList
          key={key}
          {...control}
          fixedFocusBehaviour
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={{ paddingHorizontal: Math.max(0, (width - itemSize) / 2) }}
          renderItem={({ item, index }) => (
            <View style={[styles.slot, slotSize, index !== limit(centreIndex) && styles.aside]}>
              {props.renderItem(item, index)}
            </View>
          )}
        />
      )}
    </View>
  );
}
