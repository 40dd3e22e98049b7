import type { Direction } from '../input/nativeActions';
import type { Rect } from './geometry';

/** One scale for focus layers and modals: the highest is drawn on top and has the focus. */
export enum LayerPriority {
  /** What the application draws itself. It lies below the screens, though it mounts after those inside it. */
  Root = -10,
  Default = 0,
  ModalRegular = 30,
  ModalHigh = 40,
}

export interface FocusParentProps {
  /** False puts everything inside out of reach. */
  readonly active?: boolean;
  /** Among siblings, when the focus enters their parent. Of equals the one mounted first wins. */
  readonly focusPriority?: number;
  /** With it an arrow enters by priority too, instead of at the nearest leaf. */
  readonly enterStrategy?: 'byPriority';
  readonly rememberLastFocused?: boolean;
  /** When the focused leaf vanishes, the focus stays inside. */
  readonly holdFocus?: boolean;
  /** Arrows don't lead out. */
  readonly trapFocus?: boolean;
}

export interface FocusLeafProps {
  readonly focusPriority?: number;
  /** It can't get the focus or be pressed, but keeps the focus that it has. */
  readonly disabled?: boolean;
  /** The leaf's place on screen; asked only for an arrow that the focused leaf has not consumed. */
  measure(): Rect | undefined;
  onFocusChange?(isFocused: boolean): void;
  /** Answers true to consume the arrow. */
  onArrow?(direction: Direction, isRepeat: boolean): boolean;
  onPress?(): void;
}

/** Properties are read when needed, so that a change of them needs no new registration. */
export interface FocusParentNode {
  /** Absent for a layer, which is the root of what it contains. */
  readonly parent?: FocusParentNode;
  getProps(): FocusParentProps;
  lastFocused?: FocusLeafNode;
}

export interface FocusLeafNode {
  readonly parent: FocusParentNode;
  getProps(): FocusLeafProps;
}

/** Innermost first; the last one is the layer. */
export function ancestorsOf(leaf: FocusLeafNode): FocusParentNode[] {
  const ancestors: FocusParentNode[] = [];
  for (let node: FocusParentNode | undefined = leaf.parent; node; node = node.parent) ancestors.push(node);
  return ancestors;
}
