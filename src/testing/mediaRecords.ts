import type { Content } from '../model/media/Content';
import { EventObject } from '../model/media/EventObject';
import type { LiveEventFields } from '../model/media/LiveEventObject';
import { LiveEventObject } from '../model/media/LiveEventObject';
import type { SeriesEpisode } from '../model/media/mediaParts';
import { EntitlementState, SportEventType, TitleType } from '../model/media/mediaTypes';
import { BaseMetadata, SportMetadata } from '../model/media/metadata';
import { SportEventObject } from '../model/media/SportEventObject';
import type { Episode } from '../model/media/TitleObject';
import { TitleObject } from '../model/media/TitleObject';
import { RecordingObject } from '../model/recordings/RecordingObject';
import { RecordingType } from '../model/recordings/recordingTypes';

/** By default "Pilot", episode 5 of season 2 of "Harbour". */
export function episodeOf(fields: Partial<Episode> = {}): TitleObject {
  const series = { seriesId: 'series', seriesName: 'Harbour', seasonId: 'season', seasonName: '', seasonNumber: 2 };
  const episode = { ...series, title: 'Pilot', number: 5, ...fields };
  return new TitleObject('episode', 'Harbour 2.5', TitleType.VOD, undefined, episode);
}

/** Its id is "s2e5", and that of its season "s2". */
export function numberedEpisode(seasonNumber: number, number: number): SeriesEpisode {
  const { episode } = episodeOf({ seasonId: `s${seasonNumber}`, seasonNumber, number });
  const id = `s${seasonNumber}e${number}`;
  return new TitleObject(id, id, TitleType.VOD, undefined, episode) as SeriesEpisode;
}

export function airingOf(title: TitleObject, start?: Date, end?: Date): EventObject {
  return new EventObject('event', 'Airing', title, start, end);
}

export function recordingOf(fields: Partial<RecordingObject> = {}): RecordingObject {
  return Object.assign(new RecordingObject('recording', RecordingType.Single, 'Recording'), fields);
}

export function game(sportEventType = SportEventType.VOD): SportEventObject {
  return new SportEventObject({ id: 'game', name: 'Final', metadata: new SportMetadata(), sportEventType });
}

/** By default entitled, and from second 100 to second 200. It is live if the fields say so, whatever the clock says. */
export function liveEventOf(fields: Partial<LiveEventFields> = {}): LiveEventObject {
  const event = new LiveEventObject({
    id: 'live',
    name: 'Concert',
    start: new Date(100_000),
    end: new Date(200_000),
    metadata: new BaseMetadata(),
    entitlementState: EntitlementState.Entitled,
    ...fields,
  });
  return Object.assign(event, fields.isLive !== undefined && { isLive: fields.isLive });
}

/** Entitles the viewer to the content from 1970 until `endMs`. */
export function allowUntil<Kind extends Content>(endMs: number, content: Kind): Kind {
  content.entitlementState = EntitlementState.Entitled;
  content.firstAvailability = new Date(0);
  content.entitlementEnd = content.lastAvailability = new Date(endMs);
  return content;
}
