/*
 * Describes one showing in the guide and links it to its channel, its title on television, its
 * catch-up content and the offers made for it. Rights to record and pay-per-view are judged by the
 * event's channel, while bookmarks come from the viewer's profile under the event's own uid.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { isRecordable } from './channels';
import { catchUpOf } from './contents';
import { titleOnTv } from './items';
import { personal } from './personal';
import { isRecorded } from './recordings';
import type { Schema } from './schema';

export const events: Schema<'Event'> = {
  idOf: ({ uid }) => uid,
  find(id, { catalogue }) {
    const asset = catalogue.find(id);
    return asset?.type === Vrx8AssetType.EpgEvent ? asset : undefined;
  },
  properties: {
    ...personal,
    ChannelId: ({ channel }) => channel.uid,
    AvailabilityStart: ({ startMs }) => new Date(startMs),
    AvailabilityEnd: ({ endMs }) => new Date(endMs),
    DurationInSeconds: ({ startMs, endMs }) => (endMs - startMs) / 1000,
    IsPpv: ({ channel }, { shop }) => shop.isPayPerView(channel),
    IsFirstShowing: (event, { catalogue }) => catalogue.guide.isFirstShowing(event),
    IsRepeat: (event, { catalogue }) => !catalogue.guide.isFirstShowing(event),
    IsLive: ({ isLive }) => isLive,
    // True as soon as a catch-up end lies ahead, even before the programme starts. It uses the
    // same function as TstvContents, so the flag and the list agree.
    HasTstv: (event, inquiry) => catchUpOf(event, inquiry).length > 0,
    // Only the channel is judged, so all its events get the same answer, whenever they air.
    IsNetworkRecordingAllowed: ({ channel }, inquiry) => isRecordable(channel, inquiry),
    IsRecorded: isRecorded,
  },
  relations: {
    Channels: { type: 'Channel', find: ({ channel }) => [channel] },
    Titles: { type: 'Title', find: (event) => [titleOnTv(event)] },
    TstvContents: { type: 'Content', find: catchUpOf },
    Products: { type: 'Product', find: ({ uid }, { shop }) => shop.getOffers(uid) },
  },
};
