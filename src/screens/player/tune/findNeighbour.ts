import type { ChannelObject } from '../../../model/media/ChannelObject';

/** Up leads to the higher numbers. */
export type ZapStep = 1 | -1;

/** The next channel that the customer can watch, round the ends of the list. */
export function findNeighbour(
  channels: readonly ChannelObject[],
  channelId: string,
  step: ZapStep,
): ChannelObject | undefined {
  const ordered = step === 1 ? channels : [...channels].reverse();
  const index = ordered.findIndex(({ id }) => id === channelId);
  const others = [...ordered.slice(index + 1), ...ordered.slice(0, Math.max(0, index))];
  return others.find((channel) => channel.isSubscribed && !channel.isVirtual);
}
