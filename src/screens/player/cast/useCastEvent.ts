import { useEffect } from 'react';
import type { Listener } from '../../../core/EventEmitter';
import type { CastEvents } from '../../../platform/cast';
import { platformServices } from '../../../platform/platformServices';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';

/** What only one part of the cast controls wants to know. */
export function useCastEvent<Name extends keyof CastEvents>(name: Name, handler: Listener<CastEvents[Name]>): void {
  const listener = useFunction(handler);
  useEffect(() => platformServices.cast?.events.on(name, listener), [name, listener]);
}
