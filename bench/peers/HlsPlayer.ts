import Hls from 'hls.js';

/** hls.js with its defaults, on a video element of its own. */
export class HlsPlayer {
  private readonly video = document.createElement('video');
  private readonly hls = new Hls();

  constructor(host: Element) {
    this.video.autoplay = true;
    host.append(this.video);
  }

  play(url: string): void {
    this.hls.loadSource(url);
    if (!this.hls.media) this.hls.attachMedia(this.video);
  }

  dispose(): void {
    this.hls.destroy();
    this.video.remove();
  }
}
