import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { AD_BEACONS_PATH } from '../deployment';
import type { Reply } from '../reply';
import { Refusal } from '../server/jsonReply';
import { requireText } from '../server/request';
import type { AdBreak } from './adBreaks';
import { AD_BREAKS, SPOT_S, SPOTS } from './adBreaks';
import { hasAds, parseStreamPath } from './streamSource';
import { timeOfDay } from './subtitles';
import { element, xmlDocument } from './xmlElement';

const TRACKED_EVENTS = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete', 'pause', 'resume'];

/** Tells where the advertisements of a stream lie. Its beacons only show in the log of requests. */
export class AdService {
  constructor(private readonly origin: string) {}

  /** Takes the path after "/streams/". */
  answerVmap(path: string, query: URLSearchParams): Reply {
    const subject = parseStreamPath(path)?.subject;
    if (!subject || !hasAds(subject)) throw new Refusal(HttpStatus.NotFound, 'This stream has no advertisements');
    requireText(query.get('sessionId'), 'sessionId');
    const attributes = { 'xmlns:vmap': 'http://www.iab.net/videosuite/vmap', version: '1.0' };
    const breaks = AD_BREAKS.map((adBreak) => this.breakXml(adBreak));
    return {
      status: HttpStatus.Ok,
      headers: { 'Content-Type': 'application/xml', 'Cache-Control': 'no-store' },
      body: xmlDocument(element('vmap:VMAP', attributes, breaks)),
    };
  }

  answerBeacon(): Reply {
    return { status: HttpStatus.NoContent, headers: { 'Cache-Control': 'no-store' } };
  }

  private breakXml({ id, startS, spots }: AdBreak): string {
    const timeOffset = startS === 0 ? 'start' : `${timeOfDay(startS)}.000`;
    const ads = SPOTS.filter((_, index) => spots.includes(index)).map((spot, index) => this.adXml(spot, index + 1));
    return element('vmap:AdBreak', { timeOffset, breakType: 'linear', breakId: id }, [
      element('vmap:AdSource', { id, allowMultipleAds: 'true', followRedirects: 'false' }, [
        element('vmap:VASTAdData', {}, [element('VAST', { version: '3.0' }, ads)]),
      ]),
    ]);
  }

  /** Without a skip offset, so it can't be skipped; without media files, since it is part of the stream. */
  private adXml({ id, brand }: (typeof SPOTS)[number], sequence: number): string {
    const beacon = (event: string) => `<![CDATA[${this.origin}${AD_BEACONS_PATH}${id}/${event}]]>`;
    const tracking = TRACKED_EVENTS.map((event) => `<Tracking event="${event}">${beacon(event)}</Tracking>`);
    const linear = element('Linear', {}, [
      `<Duration>${timeOfDay(SPOT_S)}.000</Duration>`,
      element('TrackingEvents', {}, tracking),
    ]);
    return element('Ad', { id, sequence }, [
      element('InLine', {}, [
        '<AdSystem>Corandel</AdSystem>',
        `<AdTitle>${brand}</AdTitle>`,
        `<Impression>${beacon('impression')}</Impression>`,
        element('Creatives', {}, [element('Creative', { id: `${id}-spot`, sequence: 1 }, [linear])]),
      ]),
    ]);
  }
}
