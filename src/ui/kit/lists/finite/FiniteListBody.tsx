/*
 * Draws a list as a clipping frame around a track, with the entries at absolute places inside the
 * track. The frame's measured size goes to the controller, which works out an offset from it. Each
 * change the controller tells of then moves the track element directly, rather than through a
 * render. Only the entries that the list's window hands out are mounted. Clicks take the opposite
 * way: they move the controller's focus first, then that of the app.
 */
import { useLayoutEffect, useRef } from 'react';
import { Slides } from '../../../foundation/animation/Slides';
import { View } from '../../../foundation/elements/View';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useRtlSign } from '../../../foundation/hooks/useRtl';
import { createStyles, defaultStyles } from '../../../foundation/theme/createStyles';
import { useIsMouseEnabled } from '../../input/mouse';
import { FiniteListArrow } from './FiniteListArrow';
import { FiniteListItemComponent } from './FiniteListItemComponent';
import type { FiniteListItem, FiniteListProps } from './finiteListProps';
import { useFiniteList, useFiniteListFocus } from './useFiniteList';
import { useListWindow } from './useListWindow';

const styles = createStyles({
  clip: { ...defaultStyles.fill, overflow: 'hidden' },
  track: { ...defaultStyles.fill, willChange: 'transform' },
});

export function FiniteListBody<Item extends FiniteListItem>(props: FiniteListProps<Item>) {
  const { horizontal, showNavigationArrows, isItemSelected } = props;
  const clip = useRef<HTMLElement>(null);
  const track = useRef<HTMLElement>(null);
  const list = useFiniteList(props);
  const leaf = useFiniteListFocus(list, clip, props);
  const mounted = useListWindow(list);
  // While its chunk's spinner is still up the list has no size, and so can't place its entries.
  const isMeasured = list.viewLength > 0;
  const mouseEnabled = useIsMouseEnabled();
  const sign = useRtlSign();

  // A frame that isn't there counts as 0, which the controller ignores, so the last known length
  // stays.
  const measure = useFunction(() =>
    list.setViewLength(clip.current?.[horizontal ? 'offsetWidth' : 'offsetHeight'] ?? 0),
  );
  // Runs after the layout effect in `useFiniteList`, so on mounting the list is already loading
  // and has its first entries when it is measured.
  useLayoutEffect(() => {
    const slides = new Slides();
    const paint = (isAnimated: boolean) => {
      // An offset of 200 shifts a vertical track by -200. In a horizontal list `sign` turns the
      // shift around where reading goes the other way.
      const shift = -list.offset;
      if (track.current) slides.shift(track.current, horizontal ? sign * shift : 0, horizontal ? 0 : shift, isAnimated);
    };
    // Measuring may change the offset, and nobody listens here yet. Hence the paint that follows,
    // which puts the track in place without a slide.
    measure();
    paint(false);
    return list.subscribe(paint);
  }, [list, horizontal, sign, measure]);

  // The order matters: `focusedItem` is the pressed item only once the list has moved to its
  // index.
  const onClick = useFunction((index: number) => {
    list.focus(index);
    leaf.forceFocus();
    if (list.focusedItem !== undefined) props.onPress?.(list.focusedItem);
  });

  return (
    <View style={props.style} testID={props.debugName}>
      <View ref={clip} tabIndex={-1} style={[styles.clip, defaultStyles.noOutline]} onLayout={measure}>
        <View ref={track} style={[styles.track, !isMeasured && defaultStyles.transparent]}>
          {mounted.map(({ entry, index, nearViewPort }) => (
            <FiniteListItemComponent
              key={entry.key}
              list={list}
              entry={entry}
              index={index}
              horizontal={horizontal}
              nearViewPort={nearViewPort}
              selected={entry.data !== undefined && isItemSelected?.(entry.data) === true}
              renderItem={props.renderItem}
              renderPlaceholder={props.renderPlaceholder}
              onClick={mouseEnabled && entry.data !== undefined && list.isFocusable(index) ? onClick : undefined}
            />
          ))}
        </View>
      </View>
      {showNavigationArrows &&
        mouseEnabled &&
        ([-1, 1] as const).map((step) => <FiniteListArrow key={step} {...props} list={list} step={step} />)}
    </View>
  );
}
