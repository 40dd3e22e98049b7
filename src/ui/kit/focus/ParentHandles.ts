import type { FocusOptions, FocusParentHandle } from './FocusParent';

/** The handles of the parents that are mounted, and the latest request for one that is not. */
export class ParentHandles {
  private readonly handles = new Map<number, FocusParentHandle>();
  private waiting?: { readonly index: number; readonly options?: FocusOptions };

  /** Answers the function that takes the handle out again. */
  readonly onReady = (index: number, handle: FocusParentHandle): (() => void) => {
    this.handles.set(index, handle);
    if (this.waiting?.index === index) this.focus(index, this.waiting.options);
    return () => {
      if (this.handles.get(index) === handle) this.handles.delete(index);
    };
  };

  readonly focus = (index: number, options?: FocusOptions): void => {
    const handle = this.handles.get(index);
    this.waiting = handle ? undefined : { index, options };
    handle?.focus(options);
  };

  isReady(index: number): boolean {
    return this.handles.has(index);
  }
}
