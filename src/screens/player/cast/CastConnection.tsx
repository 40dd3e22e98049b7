import { useEffect } from 'react';
import { platformServices } from '../../../platform/platformServices';
import type { ChromecastContextValue } from '../../../ui/foundation/ChromecastContext';
import { CastSession } from './CastSession';
import { noCast } from './cast';
import { linkCastSession } from './castLink';

/** Follows the receivers for as long as it is mounted, and draws nothing. */
export function CastConnection({ onChange }: { readonly onChange: (value: ChromecastContextValue) => void }) {
  useEffect(() => {
    const { cast } = platformServices;
    if (!cast) return;
    const session = new CastSession(cast);
    const report = () => onChange(session.getValue());
    const cleanups = [session.on('change', report), linkCastSession(session), () => session.dispose()];
    session.start();
    report();
    return () => {
      for (const cleanup of cleanups) cleanup();
      onChange(noCast);
    };
  }, [onChange]);
  return null;
}
