import type { Direction } from '../input/nativeActions';
import type { Rect } from './geometry';

/** "topLeft" is the corner where reading starts: the right one in a right-to-left layout. */
export type EnterStrategy = 'topLeft' | 'byPriority';

export interface FocusParentProps {
  /** False puts everything inside out of reach. */
  readonly active?: boolean;
  /** Among siblings, when the focus enters their parent. Of equals the one mounted first wins. */
  readonly focusPriority?: number;
  /** Without it an arrow enters at the nearest leaf, and anything else by priority. */
  readonly enterStrategy?: EnterStrategy;
  readonly rememberLastFocused?: boolean;
  /** When the focused leaf vanishes, the focus stays inside. */
  readonly holdFocus?: boolean;
  /** Arrows lead out only through `trapExitEdges`. */
  readonly trapFocus?: boolean;
  /** Sides of the screen, whatever the direction of reading. A layer's lead to the static layer, or back from it. */
  readonly trapExitEdges?: readonly Direction[];
  /** Settings or pickers, say: Up and Down go from line to line, however far to the side the next leaf stands. */
  readonly movesByLine?: boolean;
  readonly debugName?: string;
  onFocusTrapped?(direction: Direction): void;
  onFocusEnter?(): void;
  onFocusEscape?(): void;
  /** The focus went from one leaf inside to another. */
  onInternalFocusUpdate?(): void;
}

export interface FocusLayerProps extends FocusParentProps {
  /** Both the top layer and the static one must allow it for the focus to pass between them. */
  readonly allowStaticLayerFocus?: boolean;
  /** An arrow has led from here to the static layer, or back from it. */
  onFocusExit?(): void;
}

export interface FocusNodeProps extends FocusLayerProps {
  /** It only switches its content on and off: for an entry, its children count as those of its parent. */
  readonly isGuard?: boolean;
}

/** A view that shows a part of its leaves, and scrolls to the one that gets the focus. */
export interface ScrollArea {
  readonly parent?: ScrollArea;
  readonly layer?: FocusParentNode;
  readonly horizontal: boolean;
  measure(): Rect | undefined;
  /** Of a view that slides its content, and all leaves with it, without telling the engine. */
  measureContent?(): Rect | undefined;
}

export interface FocusLeafProps {
  readonly scrollArea?: ScrollArea;
  readonly focusPriority?: number;
  /** It can't get the focus or be pressed, but keeps the focus that it has. */
  readonly disabled?: boolean;
  /** Arrows lead away only through `exitEdges`. */
  readonly freezeFocus?: boolean;
  readonly exitEdges?: readonly Direction[];
  /** It moves without a change of layout, so it is measured for each arrow. */
  readonly omitGeometryCaching?: boolean;
  /** The leaf's place on screen; asked only for an arrow that the focused leaf has not consumed. */
  measure(): Rect | undefined;
  /** Where this arrow sets out from, if not from the whole leaf. */
  measureExit?(direction: Direction): Rect | undefined;
  onFocusChange?(isFocused: boolean): void;
  /** Its place in the document, and so in the order of the Tab key. */
  getView?(): Element | null;
  /** Answers true to consume the arrow. */
  onArrow?(direction: Direction, isRepeat: boolean): boolean;
  /** For a leaf with several stops for the Tab key: answers true if there was another in this direction. */
  onTab?(isBackwards: boolean): boolean;
  onPress?(): void;
}

/** Properties are read when needed, so that a change of them needs no new registration. */
export interface FocusParentNode {
  readonly parent?: FocusParentNode;
  /** Only a layer has it. Of layers with equal priority, the one with the higher number lies on top. */
  readonly layerOrder?: number;
  getProps(): FocusNodeProps & { readonly isRtl?: boolean };
  lastFocused?: FocusLeafNode;
  /** Where a leaf vanished with the focus, or with the memory of it, and what stood there beside it. */
  vacated?: { readonly place: Rect; readonly neighbours: WeakSet<FocusLeafNode> };
  /** The leaf of the static layer that had the focus when this dialog opened, and the top layer of that time. */
  openedFrom?: { readonly leaf: FocusLeafNode; readonly screen?: FocusParentNode };
}

export interface FocusLeafNode {
  readonly parent: FocusParentNode;
  getProps(): FocusLeafProps;
}

/** Innermost first, through the layers up to the root. */
export function ancestorsOf({ parent }: FocusLeafNode | FocusParentNode): FocusParentNode[] {
  const ancestors: FocusParentNode[] = [];
  for (let node = parent; node; node = node.parent) ancestors.push(node);
  return ancestors;
}

/** The node itself if it is a layer, else the nearest layer around it. */
export function findLayer(start: FocusParentNode | undefined): FocusParentNode | undefined {
  let node = start;
  while (node && node.layerOrder === undefined) node = node.parent;
  return node;
}

/** Neither the node nor any around it is switched off. */
export function isActive(node: FocusParentNode | undefined): boolean {
  return !node || (node.getProps().active !== false && isActive(node.parent));
}
