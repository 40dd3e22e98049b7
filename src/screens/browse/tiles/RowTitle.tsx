import type { ReactNode } from 'react';

/** Stands above a row of tiles. */
export function RowTitle({ children }: { readonly children: ReactNode }) {
  return (
    <h2 className="swimlane-title one-line" dir="auto">
      {children}
    </h2>
  );
}
