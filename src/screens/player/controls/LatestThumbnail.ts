import { Log } from '../../../core/log';
import type { Thumbnail } from '../../../platform/nativePlayer';

/** Asks for one picture at a time. Of the places that are named meanwhile, it then asks for the last one's. */
export class LatestThumbnail {
  private wanted: number | undefined;
  private isFetching = false;

  constructor(
    private readonly fetch: (position: number) => Promise<Thumbnail | undefined>,
    private readonly draw: (tile: Thumbnail | undefined) => void,
  ) {}

  show(position: number): void {
    this.wanted = position;
    if (!this.isFetching) void this.fetchWanted();
  }

  /** What is on its way reaches nobody. */
  forget(): void {
    this.wanted = undefined;
  }

  private async fetchWanted(): Promise<void> {
    this.isFetching = true;
    let fetched: number | undefined;
    while (this.wanted !== undefined && this.wanted !== fetched) {
      fetched = this.wanted;
      try {
        const tile = await this.fetch(fetched);
        if (this.wanted !== undefined) this.draw(tile);
      } catch (error) {
        Log.warn('useVideoThumbnail', 'Could not fetch a thumbnail:', error);
      }
    }
    this.isFetching = false;
  }
}
