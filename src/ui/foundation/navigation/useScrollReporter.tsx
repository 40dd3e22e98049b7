/*
 * Shares one scroll offset between the page that reports it and the parts that read it. Both
 * halves travel in one context value, so a report renders the readers anew. Without a provider the
 * offset stays 0 and reports go nowhere.
 */
import type { ReactNode } from 'react';
import { createContext, useContext, useMemo, useState } from 'react';
import { doNothing } from '../../../core/stableDefaults';

export interface ScrollReporter {
  readonly scrollOffset: number;
  readonly onScrollOffsetYChange: (offset: number) => void;
}

const ScrollReporterContext = createContext<ScrollReporter>({ scrollOffset: 0, onScrollOffsetYChange: doNothing });

export function ScrollReporterContextProvider({ children }: { readonly children: ReactNode }) {
  const [scrollOffset, onScrollOffsetYChange] = useState(0);
  // The setter of useState never changes, so the offset is the only dependency.
  const reporter = useMemo(() => ({ scrollOffset, onScrollOffsetYChange }), [scrollOffset]);
  return <ScrollReporterContext value={reporter}>{children}</ScrollReporterContext>;
}

/** How far the current page is scrolled, for the menu and the banner that react to it. */
export function useScrollReporter(): ScrollReporter {
  return useContext(ScrollReporterContext);
}
