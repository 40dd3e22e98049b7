/*
 * Reads stations, alone, in a list or among mixed assets, into ChannelObjects, and the guide into
 * events by channel. Each way of reading stations ends in channelFromJson. The guide is walked in
 * slices, and blockFromJson hands the events of a station to the EventMapper, whose eventsFromJson
 * is imported under another name because this module exports its own.
 */
import { recordsOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { forEachInSlices } from '../../../core/slices';
import { readEach, readList, readRecord } from '../../../core/wire';
import { ChannelObject, NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { Vrx8AssetType } from '../protocol/vocabulary';
import { eventsFromJson as scheduleFromJson } from './EventMapper';
import { picturesFromJson } from './PictureMapper';

export function channelFromJson(json: unknown): ChannelObject {
  const wire = readRecord(json, 'station');
  const asset = wire.fields;
  const longName = textOf(asset.title);
  // The call sign comes first, then the title; with neither, the name is undefined.
  const name = textOf(asset.callSign) || longName || undefined;
  const lcn = wholeNumberOf(asset.channelNumber);
  const channel = new ChannelObject(wire.id('uid'), name, longName, Number.isNaN(lcn) ? NO_CHANNEL_NUMBER : lcn);
  channel.isRadio = Boolean(asset.isRadio);
  channel.isFast = Boolean(asset.isFast);
  // Only an explicit false means not subscribed; a missing field counts as subscribed.
  channel.isSubscribed = asset.isSubscribed !== false;
  channel.pictures = picturesFromJson(asset);
  return channel;
}

export function channelsFromJson(json: unknown): ChannelObject[] {
  return readEach(json, 'stations', channelFromJson);
}

/** The channels among assets of all kinds. */
export function channelsFromMediaArrayJson(json: unknown): ChannelObject[] {
  const assets = recordsOf(readList(json, 'assets'));
  return channelsFromJson(assets.filter(({ assetType }) => assetType === Vrx8AssetType.EpgStation));
}

/** The guide, by channel id. Each block of a channel is ordered by start, and a second one follows the first. */
export async function eventsFromJson(json: unknown): Promise<Map<string, EventObject[]>> {
  const guide = new Map<string, EventObject[]>();
  await forEachInSlices(readList(json, 'guide'), (station) => {
    for (const { channelId, events } of readEach([station], 'guide', blockFromJson)) {
      // A channel that comes twice, with 3 events and then 2, ends up with 5, as concat adds to
      // the first block where a plain set would replace it.
      guide.set(channelId, guide.get(channelId)?.concat(events) ?? events);
    }
  });
  return guide;
}

function blockFromJson(json: unknown): { channelId: string; events: EventObject[] } | undefined {
  const wire = readRecord(json, 'guide.station');
  // A station without events gives undefined and so gets no key in the guide.
  return wire.has('events') ? { channelId: wire.id('uid'), events: scheduleFromJson(wire.fields.events) } : undefined;
}
