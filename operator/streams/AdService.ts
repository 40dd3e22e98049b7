/*
 * Answers two kinds of request about a stream with advertisements: the VMAP document that lists
 * its breaks, and the beacons that players send while spots run. Both go through
 * `requireSubjectId` first, so a stream without advertisements is refused before anything else is
 * looked at. The document embeds beacon addresses made from the same path, and the names it puts
 * there are the ones `answerBeacon` accepts later. Accepted beacons go to the `noteBeacon`
 * callback; the service itself keeps no state.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { timeOfDay } from '../clock';
import type { Reply } from '../reply';
import type { Beacon } from '../reports/sittings';
import { orNotFound, Refusal } from '../server/jsonReply';
import { requireText } from '../server/request';
import type { AdBreak } from './adBreaks';
import { AD_BREAKS, SKIPPABLE_SPOT, SPOT_S, SPOTS } from './adBreaks';
import { hasAds, parseStreamPath, STREAMS_PATH } from './streamSource';
import type { Attributes } from './xmlElement';
import { element, xmlDocument } from './xmlElement';

const TRACKED_EVENTS = [
  ...['loaded', 'start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete', 'progress'],
  ...['playerExtend', 'playerCollapse', 'pause', 'resume'],
];
/** Sent of these, too, but by elements of their own. */
const OTHER_EVENTS = ['impression', 'error'];

/** Tells where the advertisements of a stream lie, and hears how they were watched. */
export class AdService {
  constructor(
    private readonly origin: string,
    private readonly noteBeacon: (beacon: Omit<Beacon, 'receivedMs'>) => void,
  ) {}

  /** Takes the path after "/streams/". */
  answerVmap(path: string, query: URLSearchParams): Reply {
    // Called just for its refusal; the id it returns is not needed here.
    requireSubjectId(path);
    requireText(query.get('sessionId'), 'sessionId');
    const attributes = { 'xmlns:vmap': 'http://www.iab.net/videosuite/vmap', version: '1.0' };
    // The path goes back in as it was received, so a beacon sent to that address parses to the
    // same subject.
    const breaks = AD_BREAKS.map((adBreak) => breakXml(adBreak, this.origin + STREAMS_PATH + path));
    return {
      status: HttpStatus.Ok,
      headers: { 'Content-Type': 'application/xml', 'Cache-Control': 'no-store' },
      body: xmlDocument(element('vmap:VMAP', attributes, breaks)),
    };
  }

  /** At the address of the stream: clients take nothing but the query of what the VMAP names. */
  answerBeacon(path: string, query: URLSearchParams): Reply {
    const assetId = requireSubjectId(path);
    const spot = orNotFound(
      SPOTS.find(({ id }) => id === query.get('ad')),
      'advertisement',
    );
    // Looked up in the lists instead of taken from the query, so nothing but a known name reaches
    // the report.
    const event = orNotFound(
      [...TRACKED_EVENTS, ...OTHER_EVENTS].find((name) => name === query.get('event')),
      'event',
    );
    // The time of receipt is left out of the type, so whoever supplies the callback has to add it.
    this.noteBeacon({ assetId, spotId: spot.id, event });
    // Without `no-store`, a cache could swallow a repeated beacon, and it would go uncounted.
    return { status: HttpStatus.NoContent, headers: { 'Cache-Control': 'no-store' } };
  }
}

function breakXml({ id, startS, spots }: AdBreak, address: string): string {
  const timeOffset = startS === 0 ? 'start' : `${timeOfDay(startS * 1000)}.000`;
  // The ads follow the order of `SPOTS`, not that of `spots`, and the sequence starts again at 1
  // in each break: `[2, 3]` gives marrowick as 1 and quillory as 2.
  const ads = SPOTS.filter((_, index) => spots.includes(index)).map((spot, index) => adXml(spot, index + 1, address));
  return element('vmap:AdBreak', { timeOffset, breakType: 'linear', breakId: id }, [
    element('vmap:AdSource', { id, allowMultipleAds: 'true', followRedirects: 'false' }, [
      element('vmap:VASTAdData', {}, [element('VAST', { version: '3.0' }, ads)]),
    ]),
  ]);
}

/** Without media files, since it is part of the stream. */
function adXml({ id, brand }: (typeof SPOTS)[number], sequence: number, address: string): string {
  // CDATA lets the ampersands of the query stand unescaped. The error beacon below relies on plain
  // joining: `error&code=[ERRORCODE]` becomes the event `error` plus a separate `code` parameter.
  const beacon = (event: string) => `<![CDATA[${address}?action=beacon&ad=${id}&event=${event}]]>`;
  const tracking = TRACKED_EVENTS.map((event) => `<Tracking event="${event}">${beacon(event)}</Tracking>`);
  // The attribute is left out altogether for spots that cannot be skipped, since its presence is
  // what makes a spot skippable.
  const skipping: Attributes = id === SKIPPABLE_SPOT.id ? { skipoffset: timeOfDay(SKIPPABLE_SPOT.afterS * 1000) } : {};
  const linear = element('Linear', skipping, [
    `<Duration>${timeOfDay(SPOT_S * 1000)}.000</Duration>`,
    element('TrackingEvents', {}, tracking),
  ]);
  return element('Ad', { id, sequence }, [
    element('InLine', {}, [
      '<AdSystem>Corandel</AdSystem>',
      `<AdTitle>${brand}</AdTitle>`,
      `<Error>${beacon('error&code=[ERRORCODE]')}</Error>`,
      `<Impression>${beacon('impression')}</Impression>`,
      element('Creatives', {}, [element('Creative', { id: `${id}-spot`, sequence: 1 }, [linear])]),
    ]),
  ]);
}

/**
 * An unreadable path and a stream without advertisements get the same 404.
 */
function requireSubjectId(path: string): string {
  const subject = parseStreamPath(path)?.subject;
  if (!subject || !hasAds(subject)) throw new Refusal(HttpStatus.NotFound, 'This stream has no advertisements');
  return subject.id;
}
