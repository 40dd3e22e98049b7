import { useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { CastSession } from './CastSession';
import type { Cast } from './cast';
import { isReceiverConnected, noCast } from './cast';

const changes = new EventEmitter<{ change: [] }>();
let session: CastSession | undefined;

/** Called by whoever follows the receivers, where there can be any. */
export function linkCastSession(current: CastSession): () => void {
  const report = () => changes.notify('change');
  const stopReports = current.on('change', report);
  session = current;
  return () => {
    stopReports();
    if (session === current) session = undefined;
    report();
  };
}

function getCast(): Cast {
  return session?.getValue() ?? noCast;
}

const subscribe = (listener: () => void) => changes.on('change', listener);

/** How things stand with the receivers, and what can be asked of them. */
export function useCast(): Cast {
  return useSyncExternalStore(subscribe, getCast);
}

/** Called whenever a receiver is connected or let go. One that is out of reach for a while plays on. */
export function onReceiverChange(listener: () => void): () => void {
  let deviceId = getCast().currentDevice?.id;
  return changes.on('change', () => {
    const { currentDevice } = getCast();
    if (currentDevice?.id === deviceId) return;
    deviceId = currentDevice?.id;
    listener();
  });
}

/** What is started now would play there, and end what does. */
export function hasReceiver(): boolean {
  return isReceiverConnected(getCast());
}

/** The receiver plays it already, or is loading it. */
export function isCast(media: MediaObject): boolean {
  return media.equals(getCast().media);
}

/**
 * For whoever is about to play something: true when a connected receiver plays it instead. `prepare` is done first, such
 * as ending what plays here. The position is in seconds.
 */
export function castInstead(media: MediaObject, position = 0, prepare?: () => Promise<unknown>): boolean {
  const cast = getCast();
  if (!isReceiverConnected(cast)) return false;
  Promise.resolve(prepare?.())
    .then(() => cast.castMedia(media, position))
    .catch((error: unknown) =>
      Log.error('Cast', 'Failed to cast media despite existing chromecast connection.', error),
    );
  return true;
}
