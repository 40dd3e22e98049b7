import type { ReactNode } from 'react';
import { useEffect, useRef } from 'react';
import type { MWError } from '../../../core/errors';
import type { Pages } from '../../../core/pages';
import { useForceUpdate } from '../hooks/useForceUpdate';
import { useFunction } from '../hooks/useFunction';
import { useLazyMemo } from '../hooks/useLazyMemo';
import { createStyles } from '../theme/createStyles';
import { DataSource } from './DataSource';

interface GrowingList<Item> {
  readonly items: readonly Item[];
  /** The first page is on its way. */
  readonly isLoading: boolean;
  readonly isFinished: boolean;
  /** Why the next page hasn't come yet. It is asked for again by itself. */
  readonly error?: MWError;
  /** Where `end` has no place. */
  readonly grow: () => void;
  /** Belongs behind the items, in a view that holds nothing else. As it comes into sight, the list grows. */
  readonly end: ReactNode;
}

const styles = createStyles({
  // As high as some rows, so that the next ones are there in time.
  end: { position: 'absolute', bottom: 0, width: 1, height: 600, maxHeight: '100%', pointerEvents: 'none' },
});

/** A list that is drawn row below row, and read as far as the viewer scrolls. `open` must stay the same function. */
export function useGrowingList<Item extends { readonly id: string }>(
  open: (() => Pages<Item>) | undefined,
): GrowingList<Item> {
  const { forceUpdate } = useForceUpdate();
  const source = useLazyMemo(
    () => open && new DataSource<Item>({ dataFetcherFactory: open, getKey: ({ id }) => id }, () => void grow()),
    [open],
  );
  const grow = useFunction(async () => {
    await source?.fetchPage();
    forceUpdate();
  });
  useEffect(() => {
    void source?.fetchPage().then(forceUpdate);
    return () => source?.dispose();
  }, [source, forceUpdate]);

  const { items = [], isFinished = false, error } = source ?? {};
  return {
    items,
    isLoading: source !== undefined && items.length === 0 && !isFinished && !error,
    isFinished,
    error,
    grow,
    end: items.length > 0 && !isFinished && <End key={items.length} onReach={grow} />,
  };
}

function End({ onReach }: { readonly onReach: () => unknown }) {
  const view = useRef<HTMLDivElement>(null);
  const reach = useFunction(onReach);
  useEffect(() => {
    if (!view.current) return;
    const observer = new IntersectionObserver(([entry]) => {
      if (entry?.isIntersecting) reach();
    });
    observer.observe(view.current);
    return () => observer.disconnect();
  }, [reach]);
  return <div ref={view} style={styles.end} />;
}
