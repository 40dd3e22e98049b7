/*
 * Keeps one CastSession alive while it is mounted, passes its changes to onChange, and renders the
 * controller.
 */
import { useEffect } from 'react';
import { platformServices } from '../../../platform/platformServices';
import type { ChromecastContextValue } from '../../../ui/foundation/ChromecastContext';
import { CastSession } from './CastSession';
import type { ChromecastControllerProps } from './ChromecastController';
import { ChromecastController } from './ChromecastController';
import { noCast } from './cast';
import { linkCastSession } from './castLink';

interface Props extends ChromecastControllerProps {
  readonly onChange: (value: ChromecastContextValue) => void;
}

/** Follows the receivers for as long as it is mounted. */
export function CastConnection({ onChange, hasRoom }: Props) {
  useEffect(() => {
    const { cast } = platformServices;
    if (!cast) return;
    const session = new CastSession(cast);
    const report = () => onChange(session.getValue());
    // Listening comes before start, so no early change is missed. On the way out the listener goes
    // first, and noCast then replaces the value whose session is disposed.
    const cleanups = [session.on('change', report), linkCastSession(session), () => session.dispose()];
    session.start();
    report();
    return () => {
      for (const cleanup of cleanups) cleanup();
      onChange(noCast);
    };
  }, [onChange]);
  return <ChromecastController hasRoom={hasRoom} />;
}
