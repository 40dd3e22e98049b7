import type { ComponentType, ReactNode, Ref } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { ScrollEvent } from '../../foundation/paging/scrollViewPager';

export type ScrollMetrics = ScrollEvent['nativeEvent'];
export type ScrollHandler = (event: ScrollEvent) => void;

/** Offsets count from where reading starts: `x` grows towards the left in a right-to-left layout. */
export interface ScrollViewHandle {
  /** Animated unless told otherwise. */
  scrollTo(target: { readonly x?: number; readonly y?: number; readonly animated?: boolean }): void;
  scrollToEnd(options?: { readonly animated?: boolean }): void;
  /** During a slide on a big screen the offset is already that of its goal. */
  getMetrics(): ScrollMetrics;
}

type PlatformProps = Pick<
  ScrollViewProps,
  | 'horizontal'
  | 'style'
  | 'contentContainerStyle'
  | 'contentInset'
  | 'testID'
  | 'onLayout'
  | 'onContentSizeChange'
  | 'scrollEnabled'
  | 'scrollEventThrottle'
  | 'showsHorizontalScrollIndicator'
  | 'showsVerticalScrollIndicator'
  | 'pagingEnabled'
  | 'snapToInterval'
  | 'disableIntervalMomentum'
  | 'bounces'
  | 'overScrollMode'
  | 'keyboardDismissMode'
>;

/** Wishes for the scroll views of native platforms. A browser does as they ask anyway, or offers no choice. */
type NativeHints = Pick<
  ScrollViewProps,
  | 'alwaysBounceVertical'
  | 'contentInsetAdjustmentBehavior'
  | 'decelerationRate'
  | 'focusable'
  | 'keyboardShouldPersistTaps'
  | 'nestedScrollEnabled'
  | 'persistentScrollbar'
  | 'removeClippedSubviews'
> & { readonly CustomNativeScrollViewComponent?: ComponentType<ZorvanScrollViewProps> };

export interface ZorvanScrollViewProps extends PlatformProps, NativeHints {
  /** On a big screen the focused element stands at the start of the view, instead of just being kept in sight. */
  readonly fixedFocusBehaviour?: boolean;
  readonly onScroll?: ScrollHandler;
  /** A finger or the wheel has begun to move the content. */
  readonly onScrollBeginDrag?: ScrollHandler;
  readonly onScrollEndDrag?: ScrollHandler;
  /** The content has come to rest after a drag. */
  readonly onMomentumScrollEnd?: ScrollHandler;
  readonly ref?: Ref<ScrollViewHandle>;
  readonly children?: ReactNode;
}
