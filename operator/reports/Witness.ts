/*
 * Follows each stream from its ticket through its start and its segments to its end, and turns the
 * started ones into sittings that reports can be compared with. The calls come from elsewhere as
 * things happen: a ticket must be noted first, since a count or an end for an unknown stream is
 * ignored. Fetched segments name only the asset, so they are matched to open streams by that. All
 * times are taken from the given clock.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import type { StreamWatch } from '../household/Household';
import type { Households } from '../household/Households';
import { AD_BREAKS, SPOT_S, SPOTS } from '../streams/adBreaks';
import type { StreamSubject } from '../streams/streamSource';
import { hasAds, parseStreamPath } from '../streams/streamSource';
import { SEGMENT_S } from '../streams/tracks';
import type { Beacon, Programme, Sitting, Spot, Stretch, Testimony } from './sittings';
import { addStretch } from './sittings';

/**
 * Takes the number out of a name such as `video-720/12.m4s`, here 12. Other resources do not match
 * and are ignored.
 */
const SEGMENT = /^(?:video|sound)-[^/]+\/(?<number>\d+)\.m4s$/;

/** From a ticket on. Clients take some ahead, with the first segments, for what may be watched next. */
interface Stream {
  readonly accountId: string;
  readonly assetId: string;
  /**
   * False for the guest, whose stream can then start with its first segment, without waiting for a
   * count.
   */
  readonly isCounted: boolean;
  startMs?: number;
  endMs?: number;
  lastFetchedMs: number;
  streamStartMs?: number;
  /**
   * In seconds of the content itself, with the advertisements before it taken off.
   */
  fetched: Stretch[];
  readonly spots: Map<string, Spot>;
}

/** Notes what the operator sees anyway, and makes of it who has watched what and when. */
export class Witness implements StreamWatch {
  /**
   * Keyed by stream id, but a finished run that was reopened moves to a key with its end time, and
   * a reel without a ticket has a key made of its asset id.
   */
  private readonly streams = new Map<string, Stream>();
  private readonly beacons: Beacon[] = [];
  private readonly signInsMs: number[] = [];

  constructor(
    private readonly options: { readonly clock: Clock; readonly catalogue: Catalogue; readonly guestId: string },
  ) {}

  noteTicket(streamId: string, accountId: string, assetId: string): void {
    const isCounted = accountId !== this.options.guestId;
    this.streams.set(streamId, { accountId, assetId, isCounted, lastFetchedMs: 0, fetched: [], spots: new Map() });
  }

  /** Again while it runs, and also after its end: a ticket can be used twice. */
  noteCount(streamId: string): void {
    const stream = this.streams.get(streamId);
    // A count after the end begins a new run. Before that, only the first count sets the start,
    // and later ones change nothing.
    if (stream?.endMs) this.reopen(streamId, stream);
    else if (stream) stream.startMs ??= this.options.clock.nowMs();
  }

  noteEnd(streamId: string): void {
    const stream = this.streams.get(streamId);
    // A stream that never started gets no end, and a second end does not move the first.
    if (stream?.startMs) stream.endMs ??= this.options.clock.nowMs();
  }

  noteSignIn(): void {
    this.signInsMs.push(this.options.clock.nowMs());
  }

  noteBeacon(beacon: Omit<Beacon, 'receivedMs'>): void {
    this.beacons.push({ ...beacon, receivedMs: this.options.clock.nowMs() });
  }

  /** Takes the path after "/streams/" of what was served. */
  noteFetched(path: string): void {
    const { subject, resource = '' } = parseStreamPath(path) ?? {};
    const number = SEGMENT.exec(resource)?.groups?.number;
    if (!subject || !number) return;
    const nowMs = this.options.clock.nowMs();
    // The path does not tell whose request it is, so if two accounts have the same asset open, the
    // segment is noted for both.
    const streams = [...this.streams.values()].filter(({ assetId, endMs }) => assetId === subject.id && !endMs);
    if (streams.length === 0 && subject.kind === 'onDemand' && subject.isUpright) streams.push(this.openReel(subject));
    for (const stream of streams) {
      if (!stream.isCounted) stream.startMs ??= nowMs;
      stream.lastFetchedMs = nowMs;
      stream.streamStartMs = this.findStreamStart(subject);
      noteSegment(stream, Number(number) * SEGMENT_S, hasAds(subject));
    }
  }

  getTestimony(households: Households): Testimony {
    const { beacons, signInsMs } = this;
    // Streams that were never started, such as those taken ahead, yield nothing and drop out here.
    return {
      sittings: [...this.streams.values()].flatMap((stream) => this.findSitting(stream) ?? []),
      beacons,
      signInsMs,
      bookmarks: households.getBookmarks(),
      findProgramme: (id) => this.findProgramme(id),
    };
  }

  private reopen(streamId: string, stream: Stream): void {
    // The finished run has to be stored under its new key, because the next run takes over the old
    // one. That run keeps what was fetched so far, but gets its own map of spots, as that map is
    // changed in place.
    this.streams.set(`${streamId} until ${stream.endMs}`, stream);
    const startMs = this.options.clock.nowMs();
    this.streams.set(streamId, { ...stream, startMs, endMs: undefined, spots: new Map(stream.spots) });
  }

  /** Whoever watches one needs no ticket. */
  private openReel({ id }: StreamSubject): Stream {
    const { guestId } = this.options;
    this.noteTicket(`reel ${id}`, guestId, id);
    return this.streams.get(`reel ${id}`) as Stream;
  }

  private findSitting({ spots, ...stream }: Stream): Sitting | undefined {
    const { startMs, assetId } = stream;
    if (!startMs) return undefined;
    return {
      ...stream,
      startMs,
      channelId: findChannelId(this.options.catalogue.find(assetId)),
      spots: [...spots.values()],
    };
  }

  /**
   * The moment from which segment times count, in milliseconds. On-demand content has one only if
   * it is a programme that was on air.
   */
  private findStreamStart(subject: StreamSubject): number | undefined {
    if (subject.kind === 'live') return 0;
    if (subject.kind === 'rolling') return subject.startS * 1000;
    return this.findProgramme(subject.id)?.startMs;
  }

  private findProgramme(id: string): Programme | undefined {
    const asset = this.options.catalogue.find(id);
    const isOnAir = asset?.type === Vrx8AssetType.EpgEvent || asset?.type === Vrx8AssetType.LiveEvent;
    // The channel is an empty string for a live event, because `findChannelId` knows only
    // programmes and stations.
    return isOnAir ? { channelId: findChannelId(asset) ?? '', startMs: asset.startMs, endMs: asset.endMs } : undefined;
  }
}

function findChannelId(asset: Asset | undefined): string | undefined {
  if (asset?.type === Vrx8AssetType.EpgEvent) return asset.channel.uid;
  return asset?.type === Vrx8AssetType.EpgStation ? asset.uid : undefined;
}

/**
 * Files a segment either under its spot or as a stretch of content. Say spots last 10 s and breaks
 * of two begin at 0 and 620. A segment at 630 is past the first break and falls on the second spot
 * of the next, whose place in the content is 620 - 20 = 600. One at 100 is content, and its
 * stretch begins at 80. The breaks must be in order of time for this sum to hold.
 */
function noteSegment(stream: Stream, fromS: number, hasAdvertisements: boolean): void {
  let adTimeS = 0;
  for (const { startS, spots } of hasAdvertisements ? AD_BREAKS : []) {
    // Before or after the break the index finds no spot, and -1 then stands for none.
    const spot = SPOTS[spots[Math.floor((fromS - startS) / SPOT_S)] ?? -1];
    if (fromS >= startS && spot) {
      stream.spots.set(spot.id, { id: spot.id, placeS: startS - adTimeS });
      return;
    }
    if (fromS >= startS) adTimeS += spots.length * SPOT_S;
  }
  stream.fetched = addStretch(stream.fetched, [fromS - adTimeS, fromS - adTimeS + SEGMENT_S]);
}
