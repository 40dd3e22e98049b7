import type { ReactNode, Ref } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import type { StyleProp } from '../../foundation/elements/style';
import type { ViewProps } from '../../foundation/elements/View';

export interface ScrollMetrics {
  readonly contentOffset: { readonly x: number; readonly y: number };
  readonly contentSize: Size;
  /** Of the visible part. */
  readonly layoutMeasurement: Size;
}

export type ScrollHandler = (metrics: ScrollMetrics) => void;

/** Offsets count from where reading starts: `x` grows towards the left in a right-to-left layout. */
export interface ScrollViewHandle {
  /** Animated unless told otherwise. */
  scrollTo(target: { readonly x?: number; readonly y?: number; readonly animated?: boolean }): void;
  scrollToEnd(options?: { readonly animated?: boolean }): void;
  /** During a slide on a big screen the offset is already that of its goal. */
  getMetrics(): ScrollMetrics;
}

export interface ZorvanScrollViewProps extends Pick<ViewProps, 'style' | 'testID' | 'onLayout'> {
  readonly horizontal?: boolean;
  readonly contentContainerStyle?: StyleProp;
  readonly contentInset?: { readonly [Side in 'top' | 'bottom' | 'left' | 'right']?: number };
  readonly scrollEnabled?: boolean;
  /** The least time between two reports to `onScroll`, in milliseconds. */
  readonly scrollEventThrottle?: number;
  readonly showsHorizontalScrollIndicator?: boolean;
  readonly showsVerticalScrollIndicator?: boolean;
  readonly pagingEnabled?: boolean;
  readonly snapToInterval?: number;
  /** A fling stops at the next interval. */
  readonly disableIntervalMomentum?: boolean;
  readonly bounces?: boolean;
  readonly overScrollMode?: 'auto' | 'always' | 'never';
  readonly keyboardDismissMode?: 'none' | 'on-drag' | 'interactive';
  readonly onContentSizeChange?: (width: number, height: number) => void;
  /**
   * On a big screen the focused element stands at the start of the view, instead of just being kept in sight. Within an
   * element that has `data-scroll-section`, all of that does.
   */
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
