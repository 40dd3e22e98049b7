import type { ReactNode } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { zorvanLazy } from '../zorvanLazy';
import type { Row } from './Row';

/** What grids and lists have in common beside their items. */
export interface LinesView {
  /** Of the part of the screen that it fills; touch screens take the height from the layout around it. */
  readonly width?: number;
  readonly height?: number;
  /** The margin on each side. The screen's own without it. */
  readonly inset?: number;
  /** Scrolls along above the items. Big screens need its exact height, and nothing in it can be pressed there. */
  readonly header?: ReactNode;
  readonly headerHeight?: number;
  /** Touch screens show below the last item that others are on their way. */
  readonly hasMore?: boolean;
  readonly focusOnAppear?: boolean;
  /** Touch screens show it in the middle at first, and go there whenever it changes. */
  readonly centredIndex?: number;
  /** Of a touch screen, below the last item. The room of the tab bar without it. */
  readonly bottomSpace?: number;
  /**
   * It is about to show that many items. May be called again and again. Touch screens also tell the first one that is
   * near, since a list can begin in its middle.
   */
  onItemsNeeded?(count: number, first?: number): void;
  /** The first item in sight on a touch screen is another one. */
  onTopChange?(index: number): void;
  /** Told soon after each move, and without an index when the focus has left. Must not render. */
  onFocusMove?(index?: number): void;
  /** Told on each item under the mouse, and when the mouse has left. Must not render. */
  onHover?(isHovered: boolean): void;
}

export interface LinesProps extends LinesView {
  /** A record that stays is not drawn again. */
  readonly lines: readonly Row[];
  readonly columnCount: number;
  readonly width: number;
  readonly height: number;
  readonly inset: number;
  /** Told once the keys rest. */
  onFocusRest?(item?: unknown): void;
}

/** Rows one below the other that scroll as one: by the focus, or under the finger. */
export const Lines = zorvanLazy<LinesProps>(
  isBigScreen
    ? async () => (await import('./LinesGrosso')).LinesGrosso
    : async () => (await import('./LinesPiccolo')).LinesPiccolo,
  null,
);
