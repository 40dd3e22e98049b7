import type shaka from 'shaka-player';
import type { Shaka } from './loadShaka';

/**
 * The library's own choice of quality, kept apart from seeks. The library would fetch the playlist of a quality while
 * it changes to it, and a seek meanwhile ends at the place that was left, or never. Here the playlist comes first, and
 * until then the old quality plays on.
 */
export function createAbrManager(
  { abr }: Shaka,
  video: HTMLVideoElement,
  onFramesDropped: () => void,
): shaka.extern.AbrManager {
  const manager = new abr.SimpleAbrManager();
  const init = manager.init.bind(manager);
  const setVariants = manager.setVariants.bind(manager);
  let newest: shaka.extern.Variant | undefined;
  manager.init = (change: shaka.extern.AbrManager.SwitchCallback) => {
    const changeSafely: shaka.extern.AbrManager.SwitchCallback = async (variant, ...options) => {
      newest = variant;
      const streams = [variant.video, variant.audio].filter((stream) => stream !== null);
      const missing = streams.filter(({ segmentIndex }) => !segmentIndex);
      // A failure is for the library, which then leaves this quality out for a while.
      await Promise.all(missing.map((stream) => stream.createSegmentIndex())).catch(() => {});
      // What the library has turned to meanwhile may need the same playlists.
      if (variant !== newest) return;
      const isAtHand = missing.every(({ segmentIndex }) => segmentIndex);
      if (isAtHand && !video.seeking) change(variant, ...options);
      // The library suggests it again in a few seconds. Until then a live playlist would be kept fresh for nothing.
      else for (const stream of missing) stream.closeSegmentIndex?.();
    };
    init(changeSafely, onFramesDropped);
  };
  // The viewer has chosen another language, say, and must not get the former one back with the better picture.
  manager.setVariants = (...variants) => {
    newest = undefined;
    return setVariants(...variants);
  };
  return manager;
}
