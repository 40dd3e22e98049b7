import { httpFetch } from '../../backoffice/core/http/httpFetch';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { appendOptionsToUrl } from '../../core/url';
import type { ContentType } from '../../model/media/mediaTypes';
import { LinearTvContentTypes } from '../../model/media/mediaTypes';
import type { AdTimeline, ContentPosition, EventPosition, StreamPosition } from '../positions';
import type { Ad } from './Ad';
import { AdBreak, holdsPosition } from './AdBreak';
import type { VMAPManifest } from './adTypes';
import { ZorvanVMAPManifestType } from './adTypes';
import { convertTimeOffsetToSeconds } from './timeOffsets';
import { VMAPMapper } from './VMAPMapper';

const TAG = 'AdSessionInfo';

export type AdBreakRange = readonly [start: number, end: number];

/** Knows from the VMAP where the advertisements of a stream lie. Until that is read, it knows of none. */
export class AdSessionInfo implements AdTimeline {
  readonly vmapUrl: string;
  /** In the order of their starts. */
  adBreaks: readonly AdBreak[] = [];
  /** For the progress bar: each break that is not over at the offset, from the content position at which it sits. */
  adBreaksRanges: readonly AdBreakRange[] = [];

  private readonly isLinear: boolean;
  private initializing: Promise<void> | undefined;
  private vmapManifestType: ZorvanVMAPManifestType | undefined;
  private vmapObtainTimestamp = 0;
  /** The stream position from which event positions count. */
  private countPositionOffset = 0;
  private relativePositionForOffset = 0;

  constructor(
    adSessionUrl: string,
    contentType: ContentType,
    private readonly vmapHeaders?: Readonly<Record<string, string>>,
  ) {
    this.vmapUrl = appendOptionsToUrl(adSessionUrl, { action: 'vmap' });
    this.isLinear = LinearTvContentTypes.includes(contentType);
  }

  get initialized(): boolean {
    return this.vmapManifestType !== undefined;
  }

  /** Calls that overlap share one request. After a failure the next call tries again. */
  async initialize(): Promise<void> {
    if (this.initialized) return;
    this.initializing ??= this.fetchVMAP()
      .catch((error: unknown) => {
        Log.error(TAG, 'Something went wrong while getting vmap - got error', error);
        throw error;
      })
      .finally(() => {
        this.initializing = undefined;
      });
    await this.initializing;
  }

  /** Cheap enough for every position report. Answers whether the breaks were replaced; never rejects. */
  async refreshVMAPIfNeeded(): Promise<boolean> {
    if (this.vmapManifestType !== ZorvanVMAPManifestType.Dynamic) return false;
    if (Date.now() <= this.vmapObtainTimestamp + mw.configuration.vmapRefreshDelta * SECOND_MS) return false;
    try {
      await this.fetchVMAP();
      return true;
    } catch (error) {
      Log.error(TAG, 'refreshVMAP: something went wrong while getting vmap', error);
      return false;
    }
  }

  setPositionOffset(offset: StreamPosition): void {
    this.countPositionOffset = offset;
    this.applyOffset();
  }

  findAdBreakInPosition(position: EventPosition): AdBreak | undefined {
    return this.adBreaks.find((adBreak) => holdsPosition(adBreak, this.countPositionOffset + position));
  }

  findAdInPosition(position: EventPosition, adBreak: AdBreak | undefined): Ad | undefined {
    return adBreak?.findAdInPosition(this.countPositionOffset + position);
  }

  /** What a move forward must not jump over: of several breaks on the way, only the last has to be watched. */
  findForwardSkippedAd(from: EventPosition, to: EventPosition): Ad | undefined {
    const [start, end] = [this.countPositionOffset + from, this.countPositionOffset + to];
    let found: Ad | undefined;
    for (const { timeOffset, ads } of this.adBreaks) {
      const ad = start <= timeOffset && timeOffset < end ? ads.find(({ isSkippable }) => !isSkippable) : undefined;
      if (ad && ad.timeOffset <= end) found = ad;
    }
    return found;
  }

  /** How much content lies before a stream position. */
  mapToRelativePosition(time: number): number {
    let adTime = 0;
    for (const { timeOffset, duration } of this.adBreaks) {
      if (timeOffset >= time) break;
      adTime += Math.min(duration, time - timeOffset);
    }
    return Math.max(0, time - adTime);
  }

  mapToUserPosition(position: EventPosition): number {
    if (this.isLinear || position === 0) return position;
    return this.mapToRelativePosition(this.countPositionOffset + position) - this.relativePositionForOffset;
  }

  /** The place of a break maps to its start, so that its advertisements play. */
  mapToAbsolutePosition(position: ContentPosition): number {
    if (this.isLinear) return position;
    let time = this.relativePositionForOffset + position;
    for (const { timeOffset, duration } of this.adBreaks) {
      if (timeOffset >= time) break;
      time += duration;
    }
    return Math.max(0, time - this.countPositionOffset);
  }

  private async fetchVMAP(): Promise<void> {
    this.vmapObtainTimestamp = Date.now();
    const response = await httpFetch(this.vmapUrl, { headers: this.vmapHeaders }, { secret: true });
    const text = await response.text();
    Log.debug(TAG, 'vmap content:', text);
    const manifest = await VMAPMapper.parse(text);
    this.vmapManifestType = manifest.type;
    this.adBreaks = parseAdBreaks(manifest);
    Log.info(TAG, 'AdSessionInfo initialized, ad breaks found in VMAP:', this.adBreaks);
    this.applyOffset();
  }

  /** Also when the breaks change: the offset may have been set before they were known. */
  private applyOffset(): void {
    const offset = this.countPositionOffset;
    this.relativePositionForOffset = this.mapToRelativePosition(offset);
    let adTime = 0;
    this.adBreaksRanges = this.adBreaks
      .filter(({ timeOffset, duration }) => timeOffset + duration > offset)
      .map(({ timeOffset, duration }) => {
        const start = Math.max(0, timeOffset - offset - adTime);
        if (!this.isLinear) adTime += Math.min(duration, timeOffset + duration - offset);
        return [start, start + duration];
      });
  }
}

function parseAdBreaks(manifest: VMAPManifest): AdBreak[] {
  return compactMap(manifest.adBreaks, ({ timeOffset: text, breakId, adSource }) => {
    const timeOffset = convertTimeOffsetToSeconds(text, manifest.timeOffset);
    if (timeOffset !== undefined) return new AdBreak({ timeOffset, breakId, vastAds: adSource.ads });
    Log.error(TAG, 'something went wrong while converting timeoffset to second', text);
    return undefined;
  }).sort((first, second) => first.timeOffset - second.timeOffset);
}
