import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import type { Pages } from '../../core/pages';
import type { BackOfficeAdapter, BackOfficeOperations } from './BackOfficeAdapter';
import type { BOEvents } from './backOfficeEvents';

type AsyncOperation = (...values: never[]) => Promise<unknown>;

/** The members that can't be refused by a rejected promise. */
type ImmediateMembers = {
  [Name in keyof BackOfficeOperations as BackOfficeOperations[Name] extends AsyncOperation
    ? never
    : Name]: BackOfficeOperations[Name];
};

function refuse(operation: string): () => never {
  return () => {
    throw notSupported(operation);
  };
}

function refusePages(operation: string): () => Pages<never> {
  // biome-ignore lint/correctness/useYield: its first page fails
  return async function* () {
    throw notSupported(operation);
  };
}

const no = () => false;

const immediateAnswers: ImmediateMembers = {
  externalSubscriptionsService: undefined,
  yunoPaymentService: undefined,
  getNotificationsManager: () => null,
  getPictureUrl: () => '',
  isFeatureSupported: no,
  isNpltvAvailable: no,
  isProfilePinVerificationPossible: no,
  isSeenFilterAvailable: no,
  needsSeriesAvailabilityWorkaround: no,
  createConfiguration: refuse('createConfiguration'),
  generateCpeId: refuse('generateCpeId'),
  getPlaybackSessionManager: refuse('getPlaybackSessionManager'),
  getSwimlaneDynamicTitle: refuse('getSwimlaneDynamicTitle'),
  getWatchlistMediaInfo: refuse('getWatchlistMediaInfo'),
  search: refuse('search'),
  getContent: refusePages('getContent'),
  getEpisodesFromSeasons: refusePages('getEpisodesFromSeasons'),
  getOnNow: refusePages('getOnNow'),
  getOwned: refusePages('getOwned'),
  getSeasonEpisodesById: refusePages('getSeasonEpisodesById'),
  getSeriesEpisodesById: refusePages('getSeriesEpisodesById'),
};

/** The language looks for these on any object. With a `then`, awaiting an adapter would never end. */
const PROBED_NAMES = ['then', 'toJSON'];

class RefusingAdapter extends EventEmitter<BOEvents> {}

// At the end of the prototype chain, so it is reached only by what no adapter class has.
Object.setPrototypeOf(
  RefusingAdapter.prototype,
  new Proxy(Object.assign(Object.create(EventEmitter.prototype), immediateAnswers), {
    get: (known, name) =>
      typeof name === 'symbol' || name in known || PROBED_NAMES.includes(name)
        ? known[name]
        : () => Promise.reject(notSupported(name)),
  }),
);

/**
 * The adapter of a back office that offers nothing: it answers questions with no, and refuses every operation with
 * `NotSupported`. A real adapter overrides what it offers, and the compiler checks each name and signature.
 */
export const BaseAdapter = RefusingAdapter as new () => BackOfficeAdapter;
