import type shaka from 'shaka-player';

/** The text of the debug view. It leaves out the address, which may carry a token. */
export function describeStream(player: shaka.Player): string {
  const { width, height, streamBandwidth, estimatedBandwidth, droppedFrames, decodedFrames } = player.getStats();
  const buffered = player.getBufferedInfo().total.pop()?.end ?? 0;
  const aheadS = Math.max(0, buffered - (player.getMediaElement()?.currentTime ?? 0));
  const inKilobits = (bits: number) => `${Math.round(bits / 1000)} kbit/s`;
  return [
    `${player.getManifestType()} ${width || 0}x${height || 0} ${player.keySystem() || 'clear'}`,
    `stream ${inKilobits(streamBandwidth)}, line ${inKilobits(estimatedBandwidth)}`,
    `buffer ${aheadS.toFixed(1)} s, dropped ${droppedFrames || 0} of ${decodedFrames || 0} frames`,
  ].join('\n');
}
