import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, numberOf, textOf } from '../../../core/lenient';
import { forEachInSlices } from '../../../core/slices';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { asNumber, readEach, readRecord } from '../../../core/wire';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { Content } from '../../../model/media/Content';
import { EventObject } from '../../../model/media/EventObject';
import { EntitlementState, ProductType, TitleType } from '../../../model/media/mediaTypes';
import { ProductObject } from '../../../model/media/ProductObject';
import { ContentObject } from '../../../model/media/productBased/ContentObject';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import type { RatingScale } from '../settings/RatingScale';
import { programmeMetadata } from './metadata';
import { programmePicture } from './pictures';

/** What an event doesn't say of itself. */
export interface GuideFacts {
  readonly scale: RatingScale;
  /** Programmes can be watched after they have aired, or begun from their start while they are on. */
  readonly hasCatchup: boolean;
  readonly hasRestart: boolean;
  getChannelById(id: string): ChannelObject | undefined;
}

export function eventFromJson(json: unknown, facts: GuideFacts): EventObject {
  const wire = readRecord(json, 'event');
  const event = wire.fields;
  const [id, channelId] = [wire.id('id'), wire.id('channelID')];
  const [startMs, endMs] = [wire.number('startDateTime'), wire.number('endDateTime')];
  const episode = episodeOf(event);
  const title = new TitleObject(id, textOf(event.title), TitleType.EPG, programmeMetadata(event), episode);
  title.ordinal = numberOf(event.episodeNum, -1);
  const result = new EventObject(id, title.name, title, new Date(startMs), new Date(endMs), channelId);
  title.events = [result];
  title.pcRatings = result.pcRatings = facts.scale.ratingsOf(event);
  title.pictures = result.pictures = programmePicture(event);
  result.isPPV = event.isPPV === true;
  result.isFirstShowing = Boolean(event.firstRun);
  result.tstvContents = replaysOf(event, { id, startMs, endMs }, facts, facts.getChannelById(channelId));
  const isNetworkRecordingAllowed = facts.getChannelById(channelId)?.isNetworkRecordingAllowed;
  if (isNetworkRecordingAllowed !== undefined) result.customProperties = { isNetworkRecordingAllowed };
  return result;
}

/** Ordered by their start. */
export function eventsFromJson(json: unknown, facts: GuideFacts): EventObject[] {
  const events = readEach(json ?? [], 'events', (event) => eventFromJson(event, facts));
  return events.sort((a, b) => a.start.getTime() - b.start.getTime());
}

/** The guide, by channel id. */
export async function addGuideFromJson(
  guide: Map<string, EventObject[]>,
  { channels }: Fields,
  facts: GuideFacts,
): Promise<void> {
  await forEachInSlices(Object.entries(fieldsOf(channels)), ([channelId, events]) => {
    guide.set(channelId, eventsFromJson(events, facts));
  });
}

/** A guide says of a series only what its episodes do. */
export function seasonIdOf({ seriesID, season }: Fields): string {
  return `zorvan_${idOf(seriesID)}:${numberOf(season, -1)}`;
}

function episodeOf(json: Fields): Episode | null {
  const { seriesID, season, episodeNum, episodeName, title } = json;
  const seriesId = idOf(seriesID);
  if (!seriesId) return null;
  return {
    seriesId,
    seriesName: textOf(title),
    seasonId: seasonIdOf(json),
    seasonName: '',
    seasonNumber: numberOf(season) || -1,
    title: textOf(episodeName),
    number: numberOf(episodeNum) || -1,
    firstEpisodeOfSeason: numberOf(episodeNum) === 1,
    vendor: '',
  };
}

interface Airing {
  readonly id: string;
  readonly startMs: number;
  readonly endMs: number;
}

/** After its end until the channel's or its own window closes, and from its start while it is on. */
function replaysOf(json: Fields, airing: Airing, facts: GuideFacts, channel: ChannelObject | undefined): Content[] {
  const { startMs, endMs } = airing;
  const { restartTVAvailable = false, restartTVWindow = 0 } = channel?.customProperties.domainProperties ?? {};
  const ownWindowM = asNumber(json.catchUpAvailableWindow);
  const windowMs = ownWindowM === undefined ? restartTVWindow : ownWindowM * MINUTE_MS;
  const canRestart = typeof json.restartDisabled === 'boolean' ? !json.restartDisabled : restartTVAvailable;
  const replays: Content[] = [];
  // A window that closes before the programme ends never opens.
  if (facts.hasCatchup && startMs + windowMs > endMs) replays.push(replayOf(airing, endMs, startMs + windowMs));
  if (facts.hasRestart && canRestart) replays.push(replayOf(airing, startMs, endMs));
  return replays;
}

function replayOf({ id, startMs, endMs }: Airing, fromMs: number, toMs: number): Content {
  const product = new ProductObject(id);
  product.type = ProductType.Free;
  product.entitlementState = EntitlementState.Entitled;
  product.relationStart = new Date(fromMs);
  product.relationEnd = new Date(toMs);
  const content = new ContentObject(id, [product], EntitlementState.Entitled);
  content.firstAvailability = product.relationStart;
  content.lastAvailability = content.entitlementEnd = product.relationEnd;
  content.duration = (endMs - startMs) / SECOND_MS;
  return content;
}
