import type { ReactNode } from 'react';
import { useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';

const outlets = new Map<string, HTMLElement>();
/** The element that each sender draws into, with the name of the outlet that it is meant for. */
const parcels = new Map<HTMLElement, string>();
const boxless = { display: 'contents' };

/** Without an outlet a parcel waits in the document, out of sight: a video that leaves the document is paused. */
function deliver(name: string): void {
  const outlet = outlets.get(name);
  const place = outlet ?? document.body;
  for (const [parcel, address] of parcels) {
    if (address !== name || parcel.parentNode === place) continue;
    parcel.style.display = outlet ? 'contents' : 'none';
    place.appendChild(parcel);
  }
}

/** Shows what the `BlackPortal` of that name sends, laid out as if it stood here. */
export function WhitePortal({ name }: { readonly name: string }) {
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const outlet = element.current;
    if (!outlet) return;
    outlets.set(name, outlet);
    deliver(name);
    return () => {
      // An outlet that replaces this one may have come first.
      if (outlets.get(name) === outlet) outlets.delete(name);
      deliver(name);
    };
  }, [name]);
  return <div ref={element} style={boxless} />;
}

/**
 * Sends its children to the `WhitePortal` of that name. They see the contexts of this place, and a change of name or
 * outlet moves their elements without mounting them anew, so a player goes on playing.
 */
export function BlackPortal({ name, children }: { readonly name: string; readonly children?: ReactNode }) {
  const [parcel] = useState(() => document.createElement('div'));
  // The children's effects run before this one, and must find themselves in the document to measure or to focus.
  const [isDelivered, setIsDelivered] = useState(false);
  useLayoutEffect(() => {
    parcels.set(parcel, name);
    deliver(name);
    setIsDelivered(true);
    return () => {
      parcels.delete(parcel);
      parcel.remove();
    };
  }, [parcel, name]);
  return isDelivered ? createPortal(children, parcel) : null;
}
