import { notSupported } from '../../core/errors';
import { loadCode } from '../../core/loadCode';
import type { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import type { NavigatorNode } from './navigation/destinations';

export interface PlayRequest {
  readonly navigation: NavigatorNode;
  readonly media: MediaObject;
  /** In seconds; absent: where the viewer stopped. */
  readonly position?: number;
  readonly contentLocation?: string;
}

/** What one family of screens does for all others, which must not import it. */
export interface Ports {
  play(request: PlayRequest): Promise<void>;
  /** Asks for a PIN where parental control blocks the media. Only `true` opens it. */
  unlock(media: MediaObject): Promise<boolean>;
  record(event: EventObject): Promise<void>;
  buy(media: MediaObject): Promise<void>;
}

type Loaders = { [Name in keyof Ports]?: () => Promise<Ports[Name]> };

const loaders: Loaders = {};

/** Called by the shell for the family that has the operation. Its code is loaded at the first use. */
export function registerPorts(family: Loaders): void {
  Object.assign(loaders, family);
}

async function open<Name extends keyof Ports>(name: Name): Promise<Ports[Name]> {
  const load: Loaders[Name] = loaders[name];
  if (!load) throw notSupported(`The operation "${name}"`);
  return loadCode(load());
}

/** Each rejects with `NotSupported` while this build has no screens for it. */
export const ports: Ports = {
  play: async (request) => (await open('play'))(request),
  unlock: async (media) => (await open('unlock'))(media),
  record: async (event) => (await open('record'))(event),
  buy: async (media) => (await open('buy'))(media),
};
