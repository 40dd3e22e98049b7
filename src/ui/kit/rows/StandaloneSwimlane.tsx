import type { Ref } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { zorvanLazy } from '../zorvanLazy';
import type { Row, RowsProps } from './Row';
import type { SwimlaneScrolling } from './SwimlanePiccolo';
import type { WallHandle } from './Wall';
import type { WallListener } from './WallController';

export interface StandaloneSwimlaneProps
  extends Pick<RowsProps, 'onItemsNeeded'>,
    Pick<WallListener, 'onFocusMove' | 'onFocusRest'> {
  readonly row: Row;
  /** The whole screen's without it. */
  readonly width?: number;
  /** The margin on each side, into which items reach but the focus doesn't; the screen's own without it. */
  readonly inset?: number;
  readonly focusOnAppear?: boolean;
  /** On touch, how many items are out of sight before the margin. Such a row stops at whole items. */
  readonly onScroll?: SwimlaneScrolling['onScroll'];
  /** Only big screens have one. */
  readonly ref?: Ref<WallHandle>;
}

/** A row by itself, in a popup or between other parts of a screen. The arrows leave it upwards and downwards only. */
export const StandaloneSwimlane = zorvanLazy<StandaloneSwimlaneProps>(
  isBigScreen
    ? async () => (await import('./StandaloneSwimlaneGrosso')).StandaloneSwimlaneGrosso
    : async () => (await import('./StandaloneSwimlanePiccolo')).StandaloneSwimlanePiccolo,
  null,
);
