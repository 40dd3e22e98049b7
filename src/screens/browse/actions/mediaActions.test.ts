import { beforeEach, expect, it } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { Content } from '../../../model/media/Content';
import { ContentObject } from '../../../model/media/ContentObject';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState, MediaType, SeriesType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { DownloadStatus } from '../../../platform/downloads';
import { captureLog } from '../../../testing/captureLog';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { allowUntil, episodeOf, recordingOf } from '../../../testing/mediaRecords';
import { Action, getMediaActions, isCustomAction } from './mediaActions';

const HOUR_MS = 3_600_000;
const channel = new ChannelObject('one', 'One', '', 1);

function bind(settings: Partial<Configuration> = {}, { isAnonymous = false } = {}): void {
  const configuration = new Configuration();
  const choices = { isKeepFromExpiringEnabled: true, ...settings };
  for (const [name, value] of Object.entries(choices)) Object.defineProperty(configuration, name, { value });
  const catalog = {
    getChannelById: (id: string) => (id === channel.id ? channel : undefined),
    isChannelEntitled: (id: string) => id === channel.id,
  };
  bindFakeModelContext({ catalog, isAnonymous, configuration: { enabledWatchlist: false } });
  bindFakeMiddleware({ configuration, catalog, customer: { isAnonymous }, downloadManager: { isAvailable: true } });
}

const contentOf = (provider?: string): Content =>
  Object.assign(
    allowUntil(Date.now() + HOUR_MS, new ContentObject('')),
    provider ? { externalLink: { provider, url: '' } } : {},
  );
const film = (contents: readonly Content[], fields: Partial<TitleObject> = {}) =>
  Object.assign(new TitleObject('film'), { contents, ...fields });

function programme(fromHours: number, fields: Partial<EventObject> = {}): EventObject {
  const startMs = Date.now() + fromHours * HOUR_MS;
  const event = new EventObject('', '', undefined, new Date(startMs), new Date(startMs + HOUR_MS), channel.id);
  return Object.assign(event, fields);
}

const replayable = { getPlayable: () => contentOf() };
const entitled = { products: [{ isAllowed: () => true, isPPV: true }] as unknown as EventObject['products'] };
const forSale = {
  products: [{ isAllowed: () => false, isPPV: true, isInBuyWindow: true }] as unknown as EventObject['products'],
};

beforeEach(() => bind());

it.each<[string, MediaObject, Parameters<typeof getMediaActions>[1], unknown[]]>([
  ['a film here and elsewhere', film([contentOf('A'), contentOf(), contentOf('B')]), {}, ['A', 'B', Action.Watch]],
  ['a film without a right', film([]), {}, []],
  ['an episode among its series', episodeOf(), { parentMediaType: MediaType.Series }, [Action.SelectSeason]],
  ['a series without seasons', new SeriesObject('', '', new BaseMetadata(), SeriesType.Series), {}, []],
  ['what is on, with catch-up', programme(-0.5, replayable), {}, [Action.WatchNow, Action.Restart]],
  [
    'the same, recorded',
    programme(-0.5, replayable),
    { playableRecording: recordingOf(), singleRecording: recordingOf() },
    [Action.WatchRecording, Action.WatchNow, Action.AddDeleteProtectedFlag],
  ],
  ['an unknown channel’s programme', Object.assign(programme(-0.5), { channelId: 'gone' }), {}, []],
  ['a bought pay-per-view event to come', programme(1, { isPPV: true, ...entitled }), {}, [Action.Countdown]],
  ['one that is on', programme(-0.5, { isPPV: true, ...entitled }), {}, [Action.WatchNow]],
  ['one that is over', programme(-3, { isPPV: true, ...entitled }), {}, []],
  ['one that was not bought', programme(1, { isPPV: true }), {}, [Action.PurchaseUnavailable]],
  [
    'what callers add, once',
    film([contentOf()]),
    { extraActions: [Action.Watch, Action.Unlock] },
    [Action.Watch, Action.Unlock],
  ],
])('offers for %s', (_, media, facts, expected) => {
  const actions = getMediaActions(media, facts);
  expect(actions.map((action) => (isCustomAction(action) && 'label' in action ? action.label : action))).toEqual(
    expected,
  );
});

it('lets a downloaded film be watched that can’t be streamed any more', () => {
  const media = film([], { downloadable: true, entitlementState: EntitlementState.Entitled });
  const actionsAt = (status: DownloadStatus) => getMediaActions(media, { download: { id: '1', status } });
  expect(actionsAt(DownloadStatus.Complete)).toEqual([Action.Watch, Action.Downloaded]);
  expect(actionsAt(DownloadStatus.Downloaded)).toEqual([Action.Downloading]);
  media.entitlementState = EntitlementState.NotEntitled;
  expect(actionsAt(DownloadStatus.Complete)).toEqual([Action.Watch]);
});

it('offers a guest to sign in, and what can’t be bought only where the operator wants it', () => {
  bind({ shareMediaEnabled: true }, { isAnonymous: true });
  expect(getMediaActions(film([]))).toEqual([Action.SignUpSignIn, Action.Share]);
  bind({ watchNotEntitledContentEnabled: true });
  expect(getMediaActions(film([]))).toEqual([Action.Watch]);
});

it('warns of a pay-per-view event that is for sale without a product', () => {
  const logged = captureLog();
  expect(getMediaActions(programme(1, { isPPV: true, ...forSale }))).toEqual([Action.PurchaseUnavailable]);
  expect(logged()).toContain('Products error');
});
