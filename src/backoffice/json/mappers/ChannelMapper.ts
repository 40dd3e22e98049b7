import { textOf, wholeNumberOf } from '../../../core/lenient';
import { forEachInSlices } from '../../../core/slices';
import { readEach, readList, readRecord } from '../../../core/wire';
import { ChannelObject, NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { picturesFromJson } from './assetAttributes';
import { eventFromJson } from './EventMapper';

export function channelFromJson(json: unknown): ChannelObject {
  const wire = readRecord(json, 'station');
  const asset = wire.fields;
  const longName = textOf(asset.title);
  const name = textOf(asset.callSign) || longName || undefined;
  const lcn = wholeNumberOf(asset.channelNumber);
  const channel = new ChannelObject(wire.id('uid'), name, longName, Number.isNaN(lcn) ? NO_CHANNEL_NUMBER : lcn);
  channel.isRadio = Boolean(asset.isRadio);
  channel.isFast = Boolean(asset.isFast);
  channel.pictures = picturesFromJson(asset);
  return channel;
}

export function channelsFromJson(json: unknown): ChannelObject[] {
  return readEach(json, 'stations', channelFromJson);
}

/** The guide: by channel id, the events ordered by their start. */
export async function eventsFromJson(json: unknown): Promise<Map<string, EventObject[]>> {
  const guide = new Map<string, EventObject[]>();
  await forEachInSlices(readList(json, 'guide'), (station) => {
    for (const { channelId, events } of readEach([station], 'guide', scheduleFromJson)) {
      const all = guide.get(channelId)?.concat(events) ?? events;
      guide.set(channelId, all.sort(byStart));
    }
  });
  return guide;
}

function scheduleFromJson(json: unknown): { channelId: string; events: EventObject[] } | undefined {
  const wire = readRecord(json, 'guide.station');
  return wire.has('events') ? { channelId: wire.id('uid'), events: wire.each('events', eventFromJson) } : undefined;
}

function byStart(a: EventObject, b: EventObject): number {
  return a.start.getTime() - b.start.getTime();
}
