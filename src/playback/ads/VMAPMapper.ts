/*
 * Turns the XML text of a VMAP into a manifest of ad breaks, their ads and the linear creatives in
 * them. The work goes down level by level, from break to ad to creative, and is lenient on the
 * way: a missing or odd value gets a default or is left out. Only a document without a VMAP root
 * is refused here.
 */
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Fields } from '../../core/lenient';
import { fieldsOf, recordsOf, textOf } from '../../core/lenient';
import { makeArray } from '../../core/lists';
import { xml2json } from '../../platform/xmlDocuments';
import type { VastAd, VastCreative, VMAPAdBreak, VMAPManifest } from './adTypes';
import { NOT_SKIPPABLE, VastCreativeType, ZorvanVMAPManifestType } from './adTypes';
import { clockTimeToSeconds } from './timeOffsets';

export const VMAPMapper = {
  /** Reads the advertisements that stand in the text itself, as those of a stitched stream do. */
  async parse(text: string): Promise<VMAPManifest> {
    const { VMAP } = await xml2json(text);
    if (VMAP === undefined) throw new MWError(MWErrorType.ParsingError, 'The document is not a VMAP');
    const root = fieldsOf(VMAP);
    const { Dynamic, Static } = ZorvanVMAPManifestType;
    // A type other than "dynamic", in whatever letter case, counts as static. An offset that is
    // missing, zero or no number becomes undefined.
    return {
      type: textOf(root.type).toLowerCase() === Dynamic ? Dynamic : Static,
      timeOffset: Number(root.timeOffset) || undefined,
      adBreaks: recordsOf(root.AdBreak).map(adBreakOf),
    };
  },
};

function adBreakOf(adBreak: Fields): VMAPAdBreak {
  const source = fieldsOf(adBreak.AdSource);
  const vast = fieldsOf(fieldsOf(source.VASTAdData ?? source.VASTData).VAST);
  const ads = recordsOf(vast.Ad)
    .map(adOf)
    // A banner takes no time of the stream.
    .filter(({ creatives }) => creatives.length > 0);
  return { timeOffset: contentOf(adBreak.timeOffset), breakId: textOf(adBreak.breakId), adSource: { ads } };
}

function adOf(ad: Fields): VastAd {
  // Only what stands in InLine is read; a wrapper that points to another document is not followed.
  const { Creatives, Error: errorAddresses, Impression } = fieldsOf(ad.InLine);
  return {
    id: textOf(ad.id),
    sequence: textOf(ad.sequence),
    creatives: recordsOf(fieldsOf(Creatives).Creative)
      .flatMap(({ Linear }) => recordsOf(Linear))
      .map(linearOf),
    impressionURLTemplates: makeArray(Impression)
      .map((impression) => ({ url: contentOf(impression) }))
      .filter(({ url }) => url),
    errorUrl: contentOf(makeArray(errorAddresses)[0]) || undefined,
  };
}

function linearOf(linear: Fields): VastCreative {
  // A duration that is not in the form hh:mm:ss counts as 0 seconds.
  const duration = clockTimeToSeconds(contentOf(linear.Duration)) ?? 0;
  const trackingEvents = new Map<string, string[]>();
  for (const tracking of recordsOf(fieldsOf(linear.TrackingEvents).Tracking)) {
    const [event, url] = [textOf(tracking.event), contentOf(tracking)];
    // An event may have several addresses, so each is appended in document order instead of
    // replacing the one before.
    if (url) trackingEvents.set(event, [...(trackingEvents.get(event) ?? []), url]);
  }
  const skipDelay = skipDelayOf(contentOf(linear.skipoffset), duration);
  return { type: VastCreativeType.Linear, duration, skipDelay, trackingEvents };
}

function skipDelayOf(offset: string, duration: number): number {
  // A share is taken of the ad's own length: "25%" of 8 seconds gives 2. A clock time such as
  // "00:00:05" gives 5, and whatever else is found, a missing offset included, makes the ad not
  // skippable.
  if (/^\d+(\.\d+)?%$/.test(offset)) return (duration * Number.parseFloat(offset)) / 100;
  return clockTimeToSeconds(offset) ?? NOT_SKIPPABLE;
}

/** The text of an element, whether or not it has attributes. */
function contentOf(element: unknown): string {
  return (textOf(element) || textOf(fieldsOf(element).Value)).trim();
}
