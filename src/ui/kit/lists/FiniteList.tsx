import type { ReactNode } from 'react';
import { useEffect } from 'react';
import { Log } from '../../../core/log';
import { isMobile } from '../../../platform/flags';
import { ZorvanSuspense } from '../loading/ZorvanSuspense';
import { zorvanLazy } from '../zorvanLazy';
import type { FiniteListItem, FiniteListProps } from './finite/finiteListProps';

export { ListMode, PerpendicularNavigationDirection, ScrollMode } from './finite/finiteListProps';

type ListComponent = <Item extends FiniteListItem>(props: FiniteListProps<Item>) => ReactNode;

// A lazy component can't carry a type parameter.
const Body = zorvanLazy(async () => (await import('./finite/FiniteListBody')).FiniteListBody) as ListComponent;

function Unavailable() {
  useEffect(() => Log.error('FiniteList', 'Not implemented'), []);
  return null;
}

/** A short list that the remote control walks item by item. It moves its own focus, and tells each item of it. */
export function FiniteList<Item extends FiniteListItem>(props: FiniteListProps<Item>) {
  return isMobile ? (
    <Unavailable />
  ) : (
    <ZorvanSuspense>
      <Body {...props} />
    </ZorvanSuspense>
  );
}
