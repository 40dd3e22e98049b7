/*
 * Wraps its children in a cast context whose value is held in state here. CastConnection, drawn
 * beside the children, reports through onChange, and each new value reaches them by way of the
 * context.
 */
import type { ReactNode } from 'react';
import { useContext, useState } from 'react';
import { mw } from '../../core/mw';
import { platformServices } from '../../platform/platformServices';
import { ChromecastContext } from '../../ui/foundation/ChromecastContext';
import { zorvanExtra } from '../../ui/kit/zorvanExtra';

const CastConnection = zorvanExtra(
  async () => (await import('../../screens/player/cast/CastConnection')).CastConnection,
);

interface Props {
  readonly isTabBarShown: boolean;
  readonly children: ReactNode;
}

/** Lets the screens and the viewer cast. Where that can't be, nothing of it is loaded. */
export function CastProvider({ isTabBarShown, children }: Props) {
  // The outer context gives only the first value, as useState ignores its argument later. Both
  // hooks run before the early return, so their order stays the same.
  const [cast, setCast] = useState(useContext(ChromecastContext));
  if (!platformServices.cast?.isChromecastSupported() || !mw.configuration.chromecastEnabled) return children;
  return (
    <ChromecastContext value={cast}>
      {children}
      <CastConnection onChange={setCast} hasRoom={isTabBarShown} />
    </ChromecastContext>
  );
}
