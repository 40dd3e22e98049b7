import { notSupported } from '../../core/errors';
import { loadCode } from '../../core/loadCode';
import type { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Dispatcher } from './navigation/navigators';
import type { PlayRequest } from './PlayRequest';

/** What one family of screens does for all others, which must not import it. */
export interface Ports {
  /**
   * The way into every playback. It asks for the PIN and for the place to start from, tells of a missing right, and opens
   * the screen that plays. It resolves then, or when the viewer has turned back; a newer press ends an older one.
   */
  play(request: PlayRequest): Promise<void>;
  /** Asks for a PIN where parental control blocks the media. Only `true` opens it. The signal takes the question back. */
  unlock(media: MediaObject, signal?: AbortSignal): Promise<boolean>;
  /** Asks how to record a programme, or changes or cancels its recording. */
  record(event: EventObject): Promise<void>;
  /** Deletes the recording of a programme, or cancels what is still to be recorded, once the viewer is sure. */
  removeRecording(event: EventObject): Promise<void>;
  /** Asked before what is kept for the household gets deleted: an adult's PIN may be due. Only `true` allows it. */
  mayTakeAway(media: MediaObject): Promise<boolean>;
  /** What leads to the viewer's recordings, where the menu has them. */
  findRecordings(): Promise<(() => void) | undefined>;
  /**
   * Sells a title or a programme. True: it is paid for, or the payment is still being settled. False: the viewer has turned
   * back, or was refused and told so. What can be watched at once is offered with `watch`.
   */
  buy(media: MediaObject, wish?: PurchaseWish, watch?: () => void): Promise<boolean>;
  /** Tells what became of a payment for which the viewer was on the bank's page. */
  takeUpPayment(media: MediaObject, redirectResult: string, orderId?: string): Promise<void>;
  /** Takes the code of a voucher that unlocks something to watch, and leads there. A guest is led to the sign-in. */
  redeemVoucher(navigation: Dispatcher, signIn: () => void): Promise<void>;
  /** Opens the form above the screen that is shown, to which both Back and the sign-in lead. */
  signIn(): Promise<void>;
}

/** What the viewer has pressed. Without it, whatever is for sale is offered. */
export type PurchaseWish = 'buy' | 'rent';

export type PortLoaders = { [Name in keyof Ports]?: () => Promise<Ports[Name]> };

const loaders: PortLoaders = {};

/** Called by the shell for the family that has the operation. Its code is loaded at the first use. */
export function registerPorts(family: PortLoaders): void {
  Object.assign(loaders, family);
}

/** What leads to an operation that this build has no screens for is left out. */
export function hasPort(name: keyof Ports): boolean {
  return name in loaders;
}

/** Call it ahead of the first use, so that a press doesn't wait for the code. Nothing where there are no such screens. */
export async function fetchPort<Name extends keyof Ports>(name: Name): Promise<Ports[Name] | undefined> {
  const load: PortLoaders[Name] = loaders[name];
  const operation = await load?.();
  // Even for code that is there, a browser answers an import only after other tasks.
  if (operation) loaders[name] = (async () => operation) as PortLoaders[Name];
  return operation;
}

async function openPort<Name extends keyof Ports>(name: Name): Promise<Ports[Name]> {
  const operation = await loadCode(fetchPort(name));
  if (!operation) throw notSupported(`The operation "${name}"`);
  return operation;
}

/** Each rejects with `NotSupported` while this build has no screens for it. */
export const ports: Ports = {
  play: async (request) => (await openPort('play'))(request),
  unlock: async (...question) => (await openPort('unlock'))(...question),
  record: async (event) => (await openPort('record'))(event),
  removeRecording: async (event) => (await openPort('removeRecording'))(event),
  mayTakeAway: async (media) => (await openPort('mayTakeAway'))(media),
  findRecordings: async () => (await openPort('findRecordings'))(),
  buy: async (...purchase) => (await openPort('buy'))(...purchase),
  takeUpPayment: async (...returned) => (await openPort('takeUpPayment'))(...returned),
  redeemVoucher: async (navigation, signIn) => (await openPort('redeemVoucher'))(navigation, signIn),
  signIn: async () => (await openPort('signIn'))(),
};
