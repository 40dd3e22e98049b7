import type { RefObject } from 'react';

const MARK = 'data-statically-focused';

let isRegistered = false;
let marked: Element | null = null;

/** Test automation finds the real focus by `data-focused`. This marks the item that a list shows as focused. */
export const TAFocusReporter = {
  register(): void {
    isRegistered = true;
  },

  reportFocusByRef({ current }: RefObject<Element | { readonly nativeElement: Element | null } | null>): void {
    if (!isRegistered) return;
    marked?.removeAttribute(MARK);
    marked = current && 'nativeElement' in current ? current.nativeElement : current;
    marked?.setAttribute(MARK, 'true');
  },
};
