/*
 * Answers the television commands: channels, guide windows, event details, episode lists, searches
 * and playback addresses. Handlers read their query through small helpers and turn guide events
 * into JSON with eventJson. Episode lists and searches share one path: windowIn gives the time
 * span, wantedOf applies the eventType filter, and eventsJson cuts the list to nmax. The test in
 * canBeWatched decides both what a CUTV list contains and what tstv_get_playback_url agrees to
 * stream, so a change to it moves both together.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { SearchGlobalFilter, Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { unique } from '../../../src/core/lists';
import type { Channel, GuideEvent } from '../../catalogue/assets';
import { isEpisodeAiring, listAirings } from '../../catalogue/episodes';
import { searchCatalogue } from '../../catalogue/search';
import { MINUTE_MS } from '../../catalogue/time';
import { formatOf, subjectOf } from '../../household/playback';
import { orNotFound, Refusal } from '../../server/jsonReply';
import { listParameter } from '../../server/request';
import { channelJson, eventJson, streamsJson } from '../assetJson';
import type { Call, CommandHandlers } from '../call';
import { numberIn, optionalNumberIn, textIn, unlessEmpty } from '../call';
import { rulesOf } from '../channelRules';

export const televisionCommands = {
  tv_get_channels: (call) => ({ channels: listChannels(call).map((channel) => channelJson(channel, call)) }),

  tv_get_events(call) {
    const ids = listParameter(call.query, 'chn');
    const [fromMs, toMs] = windowIn(call);
    // Ids that match no channel, and those of radio channels, drop out silently instead of failing
    // the command. The channels come in the order of the catalogue, not in that of the query.
    const channels = listChannels(call).filter(({ uid }) => ids.includes(uid));
    return {
      channels: Object.fromEntries(
        channels.map((channel) => {
          // What is on now is asked for by a window without any length.
          const events = call.catalogue.guide.getEvents(channel, fromMs, Math.max(toMs, fromMs + 1));
          return [channel.uid, unlessEmpty(events.map((event) => eventJson(event, call)))];
        }),
      ),
    };
  },

  tv_event_details: (call) => ({ event: eventJson(requireEvent(call, 'id'), call) }),

  tv_get_episode_list(call) {
    const { catalogue, query } = call;
    const series = catalogue.library.series.find(({ uid }) => uid === query.get('tvseries'));
    const [fromMs, toMs] = windowIn(call);
    // An unknown series leads to an empty list, whereas an unknown event is refused by
    // requireEvent.
    const airings = series ? listAirings(catalogue.guide, series, listChannels(call), fromMs, toMs) : [];
    return eventsJson(call, wantedOf(call, airings));
  },

  /** Of a series, only the best of those that are asked for. */
  tv_search_events(call) {
    const { catalogue, language, nowMs } = call;
    const [fromMs, toMs] = windowIn(call);
    // Only a window that is wholly over asks the search for past events. One that reaches even a
    // millisecond beyond now is left to the overlap test below.
    const globalFilter = toMs <= nowMs ? SearchGlobalFilter.PastEvents : undefined;
    const search = { phrase: textIn(call, 'kwds'), language, assetTypes: [Vrx8AssetType.EpgEvent], globalFilter };
    const found = searchCatalogue(catalogue, search, nowMs)
      .filter((asset): asset is GuideEvent => asset.type === Vrx8AssetType.EpgEvent)
      .filter(({ startMs, endMs }) => endMs > fromMs && startMs < toMs);
    // The eventType filter has to run before the airings of a series are folded into one.
    // Otherwise a series could vanish because the airing that was kept can't be watched, though
    // another can.
    return eventsJson(
      call,
      unique(wantedOf(call, found), (event) => (isEpisodeAiring(event) ? event.programme.season.series : event)),
    );
  },

  tstv_get_playback_url(call) {
    const event = requireEvent(call, 'event');
    const subject = subjectOf(event, call.nowMs);
    if (!subject || !canBeWatched(event, call)) throw new Refusal(HttpStatus.Forbidden, 'It can’t be watched any more');
    return { playURLs: streamsJson(subject, formatOf(event), call) };
  },
} satisfies Partial<CommandHandlers>;

/** There is no radio among them. */
function listChannels({ catalogue }: Call): Channel[] {
  return catalogue.channels.filter(({ kind }) => kind !== 'radio');
}

export function requireChannel(call: Call): Channel {
  const id = textIn(call, 'chn');
  return orNotFound(
    listChannels(call).find(({ uid }) => uid === id),
    'channel',
  );
}

export function requireEvent(call: Call, parameter: 'id' | 'event'): GuideEvent {
  return orNotFound(call.catalogue.guide.findEvent(textIn(call, parameter)), 'event');
}

function wantedOf(call: Call, events: readonly GuideEvent[]): readonly GuideEvent[] {
  return call.query.get('eventType') === 'CUTV' ? events.filter((event) => canBeWatched(event, call)) : events;
}

function eventsJson(call: Call, events: readonly GuideEvent[]) {
  // The cut comes last, so nmax counts events that are really answered. Without a number slice
  // gets undefined as its end and keeps them all.
  const answered = events.slice(0, optionalNumberIn(call, 'nmax')).map((event) => eventJson(event, call));
  return { events: unlessEmpty(answered) };
}

/** From its start. */
function canBeWatched(event: GuideEvent, call: Call): boolean {
  // While an event is on, any value but 0 lets it be watched, even if its minutes have run out.
  // Afterwards the window counts from the start, not the end: with 120 minutes, an event from
  // 20:00 to 21:00 can be watched until just before 22:00. 'current' leaves no window, so it ends
  // with the event.
  const { restartMinutes } = rulesOf(event.channel, call.household);
  if (isOn(event, call)) return restartMinutes !== 0;
  const windowMs = restartMinutes === 'current' ? 0 : restartMinutes * MINUTE_MS;
  return event.startMs <= call.nowMs && call.nowMs < event.startMs + windowMs;
}

/**
 * The end is exclusive, so of two events that meet at 21:00 only the later one is on at that
 * moment.
 */
function isOn({ startMs, endMs }: GuideEvent, { nowMs }: Call): boolean {
  return startMs <= nowMs && nowMs < endMs;
}

function windowIn(call: Call): [fromMs: number, toMs: number] {
  return [numberIn(call, 'from'), numberIn(call, 'to')];
}
