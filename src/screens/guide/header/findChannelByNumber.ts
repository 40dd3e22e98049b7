import type { ChannelObject } from '../../../model/media/ChannelObject';

/** The channel with that number, or else the nearest one; of two that are equally near, the higher. */
export function findChannelByNumber(channels: readonly ChannelObject[], number: number): ChannelObject | undefined {
  const distanceOf = ({ lcn }: ChannelObject) => Math.abs(lcn - number);
  return channels.reduce<ChannelObject | undefined>((best, channel) => {
    const isNearer = !best || distanceOf(channel) < distanceOf(best);
    const isHigher = best && distanceOf(channel) === distanceOf(best) && channel.lcn > best.lcn;
    return isNearer || isHigher ? channel : best;
  }, undefined);
}
