import type { Fields } from '../../../core/lenient';
import { dateOf, idOf, textOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { forEachInSlices } from '../../../core/slices';
import type { PPVRange, SoftLink } from '../../../model/media/ChannelObject';
import { ChannelObject, Location, NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { SoftLinkType } from '../../../model/media/mediaTypes';
import type { Product } from '../../../model/media/Product';
import { OngoingEventRecording } from '../../../model/recordings/recordingTypes';
import { deviceInfo } from '../../../platform/deviceInfo';
import { adapterContext } from '../../core/AdapterContext';
import { CustomPropertyName } from '../protocol/vocabulary';
import { eventsFromJson } from './eventMapper';
import { itemsOf } from './itemsOf';
import { picturesFromJson } from './metadataMapper';
import { productsFromJson } from './productMapper';
import { amountOf, flagOf } from './values';

const TAG = 'ChannelMapper';

const { NotAllowed, FromStart, FromTunePoint, FromRequest } = OngoingEventRecording;
const WAYS_TO_RECORD = [NotAllowed, FromStart, FromTunePoint, FromRequest];

/** Nothing for a virtual channel that leads nowhere on this device. */
export function findChannelInJson(json: Fields): ChannelObject | undefined {
  const softlink = findSoftLink(json);
  const isVirtual = isVirtualChannel(json);
  if (isVirtual && !softlink) return undefined;
  const lcn = amountOf(json.LogicalChannelNumber) ?? NO_CHANNEL_NUMBER;
  const channel = new ChannelObject(idOf(json.id), textOf(json.Name) || undefined, textOf(json.LongName), lcn);
  if (isVirtual) Object.assign(channel, { isVirtual, softlink });
  channel.pictures = picturesFromJson(json);
  channel.description = textOf(json.ShortSynopsis);
  channel.isAdult = flagOf(json.IsAdult) ?? false;
  channel.isPPV = flagOf(json.IsPpv) ?? false;
  channel.isAvailableByPolicy = itemsOf(json, 'Policies', 'Policy').every(
    ({ IsAvailableByPolicy }) => flagOf(IsAvailableByPolicy) !== false,
  );
  channel.isNetworkRecordingAllowed = flagOf(json.IsNetworkRecordingAllowed) ?? false;
  channel.recordingInThePastLimit = amountOf(json.RecordingInThePastLimit) ?? 0;
  channel.ongoingEventRecording = WAYS_TO_RECORD.find((known) => known === json.OngoingEventRecording);
  channel.genres = genresOf(json);
  if (json.Products !== undefined) {
    channel.products = productsFromJson(json);
    channel.ppvRanges = payPerViewRangesOf(json, channel.products);
  }
  return channel;
}

/** Only those that the viewer can choose. */
export function channelsFromJson(json: Fields): ChannelObject[] {
  return compactMap(itemsOf(json, 'Channels', 'Channel'), (channel) =>
    idOf(channel.id) && channel.LogicalChannelNumber != null && flagOf(channel.IsViewableOnCpe)
      ? findChannelInJson(channel)
      : undefined,
  );
}

/** By channel id. */
export function locationsFromJson(json: Fields): Map<string, Location> {
  const located = itemsOf(json, 'Channels', 'Channel')
    .map((channel) => [idOf(channel.id), itemsOf(channel, 'Locations', 'Location')] as const)
    .filter(([, locations]) => locations.length > 0);
  return new Map(located.map(([id, locations]) => [id, locationOf(locations.map(({ Value }) => textOf(Value)))]));
}

/** The guide, by channel id. */
export async function guideFromJson(json: Fields): Promise<Map<string, EventObject[]>> {
  const guide = new Map<string, EventObject[]>();
  await forEachInSlices(itemsOf(json, 'Channels', 'Channel'), (channel) => {
    const id = idOf(channel.id);
    const events = eventsFromJson(channel);
    if (events.length > 0) guide.set(id, guide.get(id)?.concat(events) ?? events);
  });
  return guide;
}

function isVirtualChannel(json: Fields): boolean {
  const properties = itemsOf(json, 'CustomProperties', 'CustomProperty');
  // Its value says nothing: some installations write "False" there.
  return properties.some(({ href }) => href === CustomPropertyName.IsVirtual);
}

function findSoftLink(json: Fields): SoftLink | undefined {
  const link = itemsOf(json, 'SoftLinks', 'SoftLink').find(({ availability }) => isForThisDevice(textOf(availability)));
  const type = Object.values(SoftLinkType).find((known) => known === link?.type);
  return link?.id && type ? { id: idOf(link.id), type, idType: textOf(link.idType) || undefined } : undefined;
}

/** The back office names kinds of devices in its own words, which the operator's settings translate. */
function isForThisDevice(availability: string): boolean {
  if (!availability) return true;
  const { deviceType } = deviceInfo;
  const names = adapterContext.settings.virtualChannels.DeviceTypesMapping?.[deviceType] ?? [];
  if (names.length === 0) Log.warn(TAG, 'The settings name no kind of devices for', deviceType);
  return availability.split(',').some((name) => names.includes(name.trim()));
}

function genresOf(json: Fields): string[] | undefined {
  const { isEPGFilteringEnabled, EPGFilteringClassificationSchema } = adapterContext.settings;
  if (!isEPGFilteringEnabled) return undefined;
  const genres = itemsOf(json, 'AllGenres', 'AllGenre');
  const known = genres.filter(({ href }) => textOf(href).startsWith(EPGFilteringClassificationSchema));
  return known.map(({ Value }) => textOf(Value)).filter(Boolean);
}

function payPerViewRangesOf(json: Fields, products: readonly Product[]): PPVRange[] | undefined {
  const ranges = itemsOf(json, 'PpvRanges', 'PpvRange');
  if (products.length === 0 || ranges.length === 0) return undefined;
  return compactMap(ranges, (range) => {
    const [start, end] = [dateOf(range.start), dateOf(range.end)];
    const product = products.find(({ id }) => id === idOf(range.Value));
    return start && end && product ? { start, end, product } : undefined;
  });
}

/** A broadcast address only serves a device with a tuner. One that needs a session is as good as none. */
function locationOf(values: readonly string[]): Location {
  const address = values.find((value) => value.includes('://')) ?? '';
  const [scheme] = address.toLowerCase().split('://');
  if (scheme === 'http' || scheme === 'udp') return new Location(address);
  const isBroadcast = scheme === 'dvbc' || scheme === 'dvbt';
  if (!isBroadcast || !adapterContext.settings.isDVBCapable) return new Location();
  return new Location(address, values.includes('FallbackAvailable=True'));
}
