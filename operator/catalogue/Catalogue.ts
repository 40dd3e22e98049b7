/*
 * Builds one catalogue from a seed, a clock and two options, then finds its assets by uid. The
 * library and the fixtures are made before the guide, which plans its programmes from them. What
 * is fixed is indexed once, while matches and guide events are made anew when asked for.
 */
import type { Clock } from '../clock';
import type { Asset, Channel } from './assets';
import { Fixtures } from './Fixtures';
import { Guide } from './Guide';
import type { Library } from './library';
import { createLibrary } from './library';
import { createLineUp } from './lineUp';
import { SPECIAL_CHANNELS } from './specialChannels';

interface CatalogueOptions {
  readonly seed: string;
  readonly clock: Clock;
  readonly channelCount: number;
  readonly isSelling: boolean;
}

/** All that the operator offers. */
export class Catalogue {
  readonly channels: readonly Channel[];
  readonly specialChannels = SPECIAL_CHANNELS;
  readonly allChannels: readonly Channel[];
  readonly library: Library;
  readonly guide: Guide;
  readonly fixtures: Fixtures;
  private readonly byUid: ReadonlyMap<string, Asset>;

  constructor({ seed, clock, channelCount, isSelling }: CatalogueOptions) {
    this.channels = createLineUp(channelCount);
    this.library = createLibrary(seed, new Date(clock.nowMs()).getUTCFullYear(), isSelling);
    this.fixtures = new Fixtures({ seed, clock });
    this.allChannels = [...this.channels, ...this.specialChannels];
    this.guide = new Guide({ seed, clock, library: this.library, channels: this.allChannels, fixtures: this.fixtures });
    const trailers = this.library.films.flatMap(({ trailer }) => trailer ?? []);
    // Takes in every list of the library, so that a list added there can be found without a change
    // here.
    const assets: Asset[] = [...this.allChannels, ...trailers, ...Object.values(this.library).flat()];
    this.byUid = new Map(assets.map((asset) => [asset.uid, asset]));
  }

  find(uid: string): Asset | undefined {
    // The index answers first. The fixtures and the guide read the pattern of the uid, and give
    // undefined for one that doesn't fit.
    return this.byUid.get(uid) ?? this.fixtures.find(uid) ?? this.guide.findEvent(uid);
  }
}
