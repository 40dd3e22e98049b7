import type { QueryParams } from '../../../core/url';
import type { Persistence } from '../../core/http/sendPersistently';
import type { QdxAuthServiceName } from './vocabulary';
import { QdxTvPlaybackType } from './vocabulary';

/** To the command service, whose only address tells commands apart by a parameter. */
export interface Command extends Persistence {
  readonly name: CommandName;
  /** In the order in which they are sent, "cmd" first. */
  readonly queryParams: QueryParams;
  /** Already serialised. A command with one is posted. */
  readonly body?: string;
  /** The command or its answer carries a PIN, a password, a token or what was searched for, and stays out of the log. */
  readonly secret?: boolean;
  /** Asked before each try. Where it says no, the command fails with a `CancelResponse`. */
  readonly isWanted?: () => boolean;
}

export interface Paging {
  readonly startIndex?: number;
  readonly size?: number;
  /** Such as "title+asc". */
  readonly sort?: string;
}

interface Search {
  readonly phrase: string;
  readonly limit?: number;
}

interface AirTimes {
  readonly fromMs: number;
  readonly toMs: number;
  /** What can still be watched later than it aired. */
  readonly catchUpOnly?: boolean;
}

/** The builder of each command. The local operator has a handler for each name. */
const PARAMETERS = {
  login: (login: { uid: string; psw: string; device: string; devosver: string }) => login,
  /** How a set-top box of the operator signs in. */
  stblogin: (login: { device: string; dateTime: string; uid: string; authHash: string }) => login,
  logout: () => ({}),
  auth_token: (sn: QdxAuthServiceName) => ({ sn }),

  act_get_products: () => ({ subscribedOnly: true }),
  act_userprop_find: (keys: readonly string[]) => ({ key: listOf(keys) }),
  /** The document is the body. */
  act_put_custom_data: () => ({}),
  act_get_custom_data: (key: string) => ({ key }),
  act_update_pin: (oldpin: string, newpin: string) => ({ oldpin, newpin, pintype: 'parcon' }),
  act_validate_pin: (pin: string) => ({ pin, pintype: 'parcon' }),
  get_ratings_list: () => ({}),

  tv_get_channels: () => ({ urls: true }),
  tv_get_events: (channelIds: readonly string[], { fromMs, toMs }: AirTimes) => ({
    chn: listOf(channelIds),
    from: fromMs,
    to: toMs,
  }),
  tv_event_details: (id: string) => ({ id }),
  tv_get_episode_list: (tvseries: string, times: AirTimes) => ({ tvseries, ...airTimes(times) }),
  tv_search_events: (search: Search, times: AirTimes) => ({ ...searchFor(search), ...airTimes(times) }),
  tstv_get_playback_url: (event: string, type: QdxTvPlaybackType) => ({ type, event }),

  tv_play_lease_new: (id: string, device: string, type: QdxTvPlaybackType) => ({
    ...(type === QdxTvPlaybackType.LIVE || type === QdxTvPlaybackType.PLTV ? { chn: id } : { event: id }),
    device,
    type,
  }),
  tv_play_lease_renew: (lease: string) => ({ lease }),
  tv_play_lease_cancel: (lease: string) => ({ lease }),
  vod_play_lease_new: (m: string, mv: string, purch: string, device: string) => ({ m, mv, purch, device }),
  vod_play_lease_renew: (lease: string) => ({ lease }),
  vod_play_lease_cancel: (lease: string) => ({ lease }),
  /** Of all leases that this device holds. */
  cancel_device_leases: () => ({}),

  vod_folders: (mf: string, mv: string) => ({ mf, mv }),
  vod_folder_media: (mf: string, mv: string, paging: Paging) => ({ distinct: 'series', mf, mv, ...pageOf(paging) }),
  /** The watch list. */
  vod_special_media: (paging: Paging) => ({ spcl: 'FAVORITES', ...pageOf(paging) }),
  vod_fave: (mv: string, m: string, isFavourite: boolean) => ({ mv, m, set: isFavourite ? 'ON' : 'OFF' }),
  vod_get_episode_list: (series: string, mv: string, nmax = 10_000) => ({ mv, nmax, series }),
  vod_search_media: (search: Search, mv: string) => ({ ...searchFor(search), mv }),
  vod_media_details: (m: string, mv: string) => ({ mv, m }),
  /** Of one title, or of several. */
  vod_media_prices: (mv: string, ids: readonly string[]) => ({ mv, m: listOf(ids) }),
  vod_play_url: (m: string, mv: string) => ({ m, mv }),
  vod_trailer_url: (m: string, mv: string) => ({ m, mv }),
  vod_get_bookmarks: (ids: readonly string[]) => ({ m: listOf(ids) }),
  /** In seconds. */
  vod_bookmark: (mv: string, m: string, purch: string, bkmk: number) => ({ mv, m, purch, bkmk }),
  vod_purchased_media: (paging: Paging) => ({ filt: 'ACTIVE', ...pageOf(paging) }),
  vod_purchase_media: (m: string, mv: string, { uid, psw }: { uid: string; psw: string }) => ({ m, mv, uid, psw }),
  /** The same from a set-top box of the operator. */
  vod_stb_purchase_media: (m: string, mv: string) => ({ m, mv }),
} satisfies Readonly<Record<string, (...values: never[]) => QueryParams>>;

export type CommandName = keyof typeof PARAMETERS;

type Values = { [Name in CommandName]: Parameters<(typeof PARAMETERS)[Name]> };

const BUILDERS: { readonly [Name in CommandName]: (...values: Values[Name]) => QueryParams } = PARAMETERS;

export const COMMAND_NAMES = Object.keys(PARAMETERS) as readonly CommandName[];

const SECRET: readonly CommandName[] = [
  'login',
  'stblogin',
  'auth_token',
  'act_update_pin',
  'act_validate_pin',
  'tv_search_events',
  'vod_purchase_media',
  'vod_search_media',
];

const DONE_ONCE: readonly CommandName[] = ['vod_purchase_media', 'vod_stb_purchase_media'];

/** Where nothing is stored, or there is no trailer. */
const OFTEN_REFUSED: readonly CommandName[] = ['act_get_custom_data', 'vod_trailer_url'];

export function command<Name extends CommandName>(name: Name, ...values: Values[Name]): Command {
  return {
    name,
    queryParams: { cmd: name, ...BUILDERS[name](...values) },
    ...(SECRET.includes(name) && { secret: true }),
    ...(DONE_ONCE.includes(name) && { doNotRepeat: true }),
    ...(OFTEN_REFUSED.includes(name) && { isRefusalExpected: true }),
  };
}

/** For one command, since they all stand in its address. */
export const MOST_IDS = 100;

/** The service reads one value for each name. */
function listOf(values: readonly string[]): string {
  return values.join(',');
}

function pageOf({ startIndex = 0, size, sort }: Paging): QueryParams {
  return { nidx: startIndex, nmax: size || undefined, sort };
}

function airTimes({ fromMs, toMs, catchUpOnly }: AirTimes): QueryParams {
  return { from: fromMs, to: toMs, eventType: catchUpOnly ? 'CUTV' : undefined };
}

function searchFor({ phrase, limit }: Search): QueryParams {
  return { distinct: 'series', kwds: phrase, nmax: limit };
}
