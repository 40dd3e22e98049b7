import type { Unsubscribe } from '../../../core/EventEmitter';
import type { Direction } from '../input/nativeActions';
import type { FocusLeafNode, FocusParentNode } from './focusNodes';
import { ancestorsOf } from './focusNodes';
import { distanceTowards } from './geometry';

interface Layer {
  readonly node: FocusParentNode;
  readonly priority: number;
}

/** Knows which leaf has the focus. Whenever the top layer holds a leaf that can have it, exactly one has. */
export class FocusManager {
  private readonly leaves = new Set<FocusLeafNode>();
  private readonly layers = new Set<Layer>();
  private focused?: FocusLeafNode;
  private isSettling = false;

  registerLayer(node: FocusParentNode, priority: number): Unsubscribe {
    const layer = { node, priority };
    this.layers.add(layer);
    this.treeChanged();
    return () => {
      this.layers.delete(layer);
      this.treeChanged();
    };
  }

  registerNode(leaf: FocusLeafNode): Unsubscribe {
    this.leaves.add(leaf);
    this.treeChanged();
    return () => {
      this.leaves.delete(leaf);
      this.treeChanged();
    };
  }

  /** The focus is mended once the whole change is in, still before the next frame is drawn. */
  treeChanged(): void {
    if (this.isSettling) return;
    this.isSettling = true;
    void Promise.resolve().then(() => {
      this.isSettling = false;
      this.settle();
    });
  }

  /** Refused for a leaf that is disabled, or lies outside the top layer. */
  focus(leaf: FocusLeafNode): boolean {
    if (leaf !== this.focused && !this.canBecomeFocused(leaf)) return false;
    this.setFocused(leaf);
    return true;
  }

  press(): void {
    const props = this.focused?.getProps();
    if (!props?.disabled) props?.onPress?.();
  }

  move(direction: Direction, isRepeat = false): void {
    const from = this.focused;
    if (!from || from.getProps().onArrow?.(direction, isRepeat)) return;

    const around = ancestorsOf(from);
    const trap = around.find((parent) => parent.getProps().trapFocus);
    const target = this.findNearest(from, direction, trap);
    if (!target) return;
    const entered = ancestorsOf(target).filter((parent) => !around.includes(parent));
    const steering = entered.reverse().find((parent) => this.findRemembered(parent) || parent.getProps().enterStrategy);
    this.setFocused(steering ? this.findEntry(steering) : target);
  }

  private settle(): void {
    const former = this.focused;
    if (former && this.isReachable(former)) return;
    const holders = former ? ancestorsOf(former).filter((parent) => parent.getProps().holdFocus) : [];
    const entries = [...holders, this.findTopLayer()].map((parent) => parent && this.findEntry(parent));
    this.setFocused(entries.find(Boolean));
  }

  private setFocused(leaf: FocusLeafNode | undefined): void {
    const former = this.focused;
    if (leaf === former) return;
    this.focused = leaf;
    for (const parent of leaf ? ancestorsOf(leaf) : []) {
      if (parent.getProps().rememberLastFocused) parent.lastFocused = leaf;
    }
    if (former && this.leaves.has(former)) former.getProps().onFocusChange?.(false);
    // The former leaf may have sent the focus elsewhere.
    if (this.focused === leaf) leaf?.getProps().onFocusChange?.(true);
  }

  private findNearest(from: FocusLeafNode, direction: Direction, within?: FocusParentNode): FocusLeafNode | undefined {
    const others = this.getCandidates(within).filter((leaf) => leaf !== from);
    const origin = others.length > 0 ? from.getProps().measure() : undefined;
    if (!origin) return undefined;
    let nearest: FocusLeafNode | undefined;
    let shortest = Number.POSITIVE_INFINITY;
    for (const leaf of others) {
      const rect = leaf.getProps().measure();
      const distance = rect && distanceTowards(direction, origin, rect);
      if (distance === undefined || distance >= shortest) continue;
      nearest = leaf;
      shortest = distance;
    }
    return nearest;
  }

  private findEntry(parent: FocusParentNode): FocusLeafNode | undefined {
    const remembered = this.findRemembered(parent);
    if (remembered) return remembered;

    let best: { leaf: FocusLeafNode; group?: FocusParentNode; priority: number } | undefined;
    for (const leaf of this.getCandidates(parent)) {
      const group = ancestorsOf(leaf).find((ancestor) => ancestor.parent === parent);
      const priority = (group ?? leaf).getProps().focusPriority ?? 0;
      if (!best || priority > best.priority) best = { leaf, group, priority };
    }
    return best?.group ? this.findEntry(best.group) : best?.leaf;
  }

  private findRemembered({ lastFocused }: FocusParentNode): FocusLeafNode | undefined {
    return lastFocused && this.canBecomeFocused(lastFocused) ? lastFocused : undefined;
  }

  private findTopLayer(): FocusParentNode | undefined {
    let top: Layer | undefined;
    for (const layer of this.layers) {
      if (isActive(layer.node) && (!top || layer.priority >= top.priority)) top = layer;
    }
    return top?.node;
  }

  private getCandidates(within?: FocusParentNode): FocusLeafNode[] {
    return [...this.leaves].filter(
      (leaf) => this.canBecomeFocused(leaf) && (!within || ancestorsOf(leaf).includes(within)),
    );
  }

  private canBecomeFocused(leaf: FocusLeafNode): boolean {
    return this.isReachable(leaf) && !leaf.getProps().disabled;
  }

  private isReachable(leaf: FocusLeafNode): boolean {
    const ancestors = ancestorsOf(leaf);
    return this.leaves.has(leaf) && ancestors.every(isActive) && ancestors.pop() === this.findTopLayer();
  }
}

function isActive(parent: FocusParentNode): boolean {
  return parent.getProps().active !== false;
}

export const focusManager = new FocusManager();
