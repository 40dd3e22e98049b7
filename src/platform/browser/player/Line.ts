import type shaka from 'shaka-player';

/** With more of the line, the stream that is watched would pay for one that may never be. */
const READ_AHEAD_SHARE = 1 / 3;

/** What the streams have shown of the line. The next one begins with it, whichever player it has. */
export class Line {
  private estimatedBandwidth = 0;
  private watchedPlayer: shaka.Player | undefined;

  setWatched(player: shaka.Player): void {
    this.update();
    this.watchedPlayer = player;
  }

  release(player: shaka.Player): void {
    this.update();
    if (player === this.watchedPlayer) this.watchedPlayer = undefined;
  }

  getConfig() {
    this.update();
    const { estimatedBandwidth: defaultBandwidthEstimate } = this;
    return defaultBandwidthEstimate > 0 ? { defaultBandwidthEstimate, useNetworkInformation: false } : {};
  }

  /** For a stream beside the one that is watched. */
  hasRoomFor(bandwidth: number): boolean {
    this.update();
    return !this.watchedPlayer || bandwidth <= READ_AHEAD_SHARE * this.estimatedBandwidth;
  }

  private update(): void {
    const bandwidth = this.watchedPlayer?.getStats().estimatedBandwidth ?? 0;
    if (bandwidth > 0) this.estimatedBandwidth = bandwidth;
  }
}
