import { flushSync } from 'react-dom';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { debugFeatures } from '../../../core/featureFlags';
import { isBigScreen } from '../../../platform/flags';
import { Direction } from '../input/nativeActions';
import { FocusLayerPriority } from './FocusLayerPriority';
import { findEntry, findLeast } from './findEntry';
import { findInOrder } from './findInOrder';
import type { EnterStrategy, FocusLeafNode, FocusParentNode } from './focusNodes';
import { ancestorsOf, findLayer, isActive } from './focusNodes';
import type { LayoutWatcher, Measure } from './GeometryCache';
import { GeometryCache } from './GeometryCache';
import { distanceTowards } from './geometry';
import { findOpenLayers } from './openLayers';
import { watchLayout } from './platformFocus';
import { findPastScrollAreas } from './scrollAreas';

export const usingZorvanFocusEngine = isBigScreen;

/**
 * Knows which leaf has the focus. Whenever the top layer holds a leaf that can have it, exactly one has.
 * The engine decides at once and the browser's focus follows, so a move never waits for a report.
 */
export class FocusManager {
  private readonly leaves = new Set<FocusLeafNode>();
  private readonly layers = new Map<FocusParentNode, number>();
  private readonly geometry: GeometryCache;
  private focused?: FocusLeafNode;
  /** The leaf that was told that it has the focus. */
  private shown?: FocusLeafNode;
  /** The parents that were told that the focus is inside them. */
  private readonly entered = new Set<FocusParentNode>();
  /** The top layer that has had its turn. Any other takes the focus from the static layer as soon as it can. */
  private servedLayer?: FocusParentNode;
  private isSettling = false;
  private waitingRequest?: () => FocusLeafNode | undefined;

  /** `drawAtOnce` runs a change of the focus that no key has caused, and draws it before it returns. */
  constructor(
    layoutWatcher?: LayoutWatcher,
    private readonly drawAtOnce = (change: () => void) => change(),
  ) {
    this.geometry = new GeometryCache(layoutWatcher);
  }

  static getInstance(): FocusManager {
    return focusManager;
  }

  registerLayer(node: FocusParentNode, priority: number): Unsubscribe {
    this.layers.set(node, priority);
    this.treeChanged();
    return () => {
      this.layers.delete(node);
      this.treeChanged();
    };
  }

  registerNode(leaf: FocusLeafNode): Unsubscribe {
    this.leaves.add(leaf);
    this.treeChanged();
    return () => {
      this.notePlace(leaf);
      this.leaves.delete(leaf);
      this.treeChanged();
    };
  }

  /** Leaves have changed their size or place, or will be on the move for `slideMs`. */
  updateNodeGeometry(slideMs = 0): void {
    this.geometry.suspend(slideMs);
  }

  /** The focus is mended once the whole change is in, still before the next frame is drawn. */
  treeChanged(): void {
    this.geometry.clear();
    if (this.isSettling) return;
    this.isSettling = true;
    void Promise.resolve().then(() => {
      this.isSettling = false;
      this.drawAtOnce(() => this.settle());
    });
  }

  /** Refused for a leaf that is disabled, or lies outside the top layer and the static one. */
  focus(leaf: FocusLeafNode): boolean {
    // The browser's focus event, which follows each move, is no new wish.
    if (leaf === this.shown && this.isReachable(leaf)) return true;
    return this.request(() =>
      this.isReachable(leaf) && (leaf === this.focused || !leaf.getProps().disabled) ? leaf : undefined,
    );
  }

  /** Enters the parent by its rule. Refused when no leaf in it can take the focus. */
  focusParent(parent: FocusParentNode, strategy?: EnterStrategy): boolean {
    return this.request(() => {
      const { top, fixed } = findOpenLayers(this.layers);
      return this.enter(parent, top, strategy) ?? this.enter(parent, fixed, strategy);
    });
  }

  press(): void {
    const props = this.takeKey()?.getProps();
    if (!props?.disabled) props?.onPress?.();
  }

  /** Answers the view that the arrow has led to. */
  move(direction: Direction, isRepeat = false): Element | null | undefined {
    const from = this.takeKey();
    if (!from) return undefined;
    const { onArrow, freezeFocus, exitEdges } = from.getProps();
    if (onArrow?.(direction, isRepeat) || (freezeFocus && !exitEdges?.includes(direction))) return undefined;

    const around = ancestorsOf(from);
    const layer = findLayer(from.parent);
    const candidates = this.getCandidates(layer);
    const measure = this.geometry.beginSearch();
    const target = findPastScrollAreas(from, direction, candidates, {
      measure,
      findNearest: (leaves) => findNearest(from, direction, leaves, measure),
    });
    const aroundTarget = target ? ancestorsOf(target) : [];
    const trap = around.find((parent) => {
      const { trapFocus, trapExitEdges } = parent.getProps();
      return trapFocus && !trapExitEdges?.includes(direction) && !aroundTarget.includes(parent);
    });
    if (trap) trap.getProps().onFocusTrapped?.(direction);
    else if (target) {
      const outermost = aroundTarget.filter((parent) => !around.includes(parent)).pop();
      const leaf = outermost ? findEntry(outermost, { candidates, measure, target }) : target;
      this.choose(leaf);
      return leaf?.getProps().getView?.();
    } else if (layer?.getProps().trapExitEdges?.includes(direction)) this.leaveLayer(layer);
    return undefined;
  }

  /**
   * The way of the Tab key: through all that can have the focus, the static layer first, and round at its ends.
   * Answers the view that it has come to.
   */
  moveInOrder(isBackwards: boolean): Element | null | undefined {
    const from = this.takeKey();
    if (from?.getProps().onTab?.(isBackwards)) return undefined;
    const { top, fixed } = findOpenLayers(this.layers);
    const leaves = [top, fixed].flatMap((layer) => (layer ? this.getCandidates(layer) : []));
    const target = findInOrder(from, leaves, isBackwards, fixed);
    if (!target || target === from) return undefined;
    this.choose(target);
    return target.getProps().getView?.();
  }

  /** The leaf that a key is meant for. */
  private takeKey(): FocusLeafNode | undefined {
    if (this.isSettling) this.settle();
    return this.focused;
  }

  private leaveLayer(layer: FocusParentNode): void {
    const { top, fixed } = findOpenLayers(this.layers);
    if (!top?.getProps().allowStaticLayerFocus || !fixed?.getProps().allowStaticLayerFocus) return;
    const other = layer === top ? fixed : top;
    const target = this.enter(other, other);
    if (!target) return;
    this.choose(target);
    layer.getProps().onFocusExit?.();
  }

  /** Children mount before their layer does, so a request that comes too early is tried again with the whole tree. */
  private request(find: () => FocusLeafNode | undefined): boolean {
    const leaf = find();
    if (leaf) this.choose(leaf);
    else if (this.isSettling) this.waitingRequest = find;
    return leaf !== undefined;
  }

  private choose(leaf: FocusLeafNode | undefined): void {
    if (!leaf) return;
    this.waitingRequest = undefined;
    this.noteOpener(findLayer(leaf.parent));
    this.servedLayer = findOpenLayers(this.layers).top;
    this.setFocused(leaf);
  }

  private settle(): void {
    const requested = this.waitingRequest?.();
    this.waitingRequest = undefined;
    this.choose(requested);

    const { top, fixed } = findOpenLayers(this.layers);
    const former = this.focused;
    const formerLayer = findLayer(former?.parent);
    const opener = top === formerLayer ? undefined : formerLayer?.openedFrom;
    // A screen that has been opened meanwhile takes the focus like any new one.
    if (opener && opener.screen === top && this.getCandidates(fixed).includes(opener.leaf)) {
      this.choose(opener.leaf);
      return;
    }

    const ofNewLayer = top !== this.servedLayer && top !== formerLayer ? this.enter(top, top) : undefined;
    this.choose(ofNewLayer);
    if (ofNewLayer || (former && this.isReachable(former))) return;

    const isOpen = formerLayer === top || formerLayer === fixed;
    const holders = former && isOpen ? ancestorsOf(former).filter((parent) => parent.getProps().holdFocus) : [];
    let leaf: FocusLeafNode | undefined;
    for (const holder of holders) leaf ??= this.enter(holder, formerLayer);
    if (formerLayer === fixed) leaf ??= this.enter(fixed, fixed);
    leaf ??= this.enter(top, top);
    // An empty top layer lends the focus to the static one, and takes it back with its first leaf.
    if (!leaf) this.servedLayer = undefined;
    this.setFocused(leaf ?? this.enter(fixed, fixed));
  }

  /** Any callback may send the focus elsewhere. What was told is noted first, so that nothing is told twice. */
  private setFocused(leaf: FocusLeafNode | undefined): void {
    const former = this.focused;
    this.focused = leaf;
    const around = leaf ? ancestorsOf(leaf) : [];
    for (const parent of around) {
      if (parent.getProps().rememberLastFocused) parent.lastFocused = leaf;
      parent.vacated = undefined;
    }
    this.show(leaf);
    if (leaf === former) return;

    for (const parent of [...this.entered].reverse()) {
      if (this.focused !== leaf) return;
      if (!around.includes(parent) && this.entered.delete(parent)) parent.getProps().onFocusEscape?.();
    }
    for (const parent of around.reverse()) {
      if (this.focused !== leaf) return;
      const wasInside = this.entered.has(parent);
      this.entered.add(parent);
      parent.getProps()[wasInside ? 'onInternalFocusUpdate' : 'onFocusEnter']?.();
    }
    if (leaf && debugFeatures.focusManager) void this.markNeighbours(leaf);
  }

  /** A leaf is unregistered while it is still in the document. */
  private notePlace(leaf: FocusLeafNode): void {
    const parents = ancestorsOf(leaf).filter(({ lastFocused }) => leaf === this.focused || leaf === lastFocused);
    const place = parents.length > 0 ? leaf.getProps().measure() : undefined;
    if (!place) return;
    const neighbours = new WeakSet(this.leaves);
    for (const parent of parents) parent.vacated = { place, neighbours };
  }

  /** A dialog that follows another, or lies on it, leads back to the same place. */
  private noteOpener(layer: FocusParentNode | undefined): void {
    const leaf = this.focused;
    const formerLayer = findLayer(leaf?.parent);
    if (!leaf || !formerLayer || !layer || layer === this.servedLayer || layer.getProps().allowStaticLayerFocus) return;
    const isStatic = this.layers.get(formerLayer) === FocusLayerPriority.Static;
    layer.openedFrom ??= isStatic ? { leaf, screen: this.servedLayer } : formerLayer.openedFrom;
  }

  private show(leaf: FocusLeafNode | undefined): void {
    const former = this.shown;
    if (leaf === former) return;
    this.shown = undefined;
    if (former && this.leaves.has(former)) former.getProps().onFocusChange?.(false);
    if (!leaf || leaf !== this.focused || this.shown) return;
    this.shown = leaf;
    leaf.getProps().onFocusChange?.(true);
  }

  private async markNeighbours(leaf: FocusLeafNode): Promise<void> {
    const { markNeighbours } = await import('./markNeighbours');
    const candidates = this.getCandidates(findLayer(leaf.parent));
    markNeighbours((direction) => findNearest(leaf, direction, candidates, this.geometry.beginSearch()));
  }

  private enter(parent?: FocusParentNode, layer?: FocusParentNode, strategy?: EnterStrategy) {
    if (!parent || !layer) return undefined;
    return findEntry(parent, { candidates: this.getCandidates(layer), measure: this.geometry.beginSearch() }, strategy);
  }

  private getCandidates(layer: FocusParentNode | undefined): FocusLeafNode[] {
    return [...this.leaves].filter(
      (leaf) => findLayer(leaf.parent) === layer && !leaf.getProps().disabled && isActive(leaf.parent),
    );
  }

  private isReachable(leaf: FocusLeafNode): boolean {
    const { top, fixed } = findOpenLayers(this.layers);
    const layer = findLayer(leaf.parent);
    return this.leaves.has(leaf) && isActive(leaf.parent) && layer !== undefined && (layer === top || layer === fixed);
  }
}

function findNearest(from: FocusLeafNode, direction: Direction, leaves: readonly FocusLeafNode[], measure: Measure) {
  const others = leaves.filter((leaf) => leaf !== from);
  const origin = others.length > 0 ? (from.getProps().measureExit?.(direction) ?? measure(from)) : undefined;
  if (!origin) return undefined;
  const isVertical = direction === Direction.Up || direction === Direction.Down;
  const isFromLine = isVertical && movesByLine(from);
  return findLeast(others, (leaf) => {
    const rect = measure(leaf);
    return rect && distanceTowards(direction, origin, rect, isFromLine || (isVertical && movesByLine(leaf)));
  });
}

function movesByLine(leaf: FocusLeafNode): boolean {
  return ancestorsOf(leaf).some((parent) => parent.getProps().movesByLine);
}

export const focusManager = new FocusManager(watchLayout, flushSync);
