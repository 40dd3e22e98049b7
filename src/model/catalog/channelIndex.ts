/** The position of the channel; of the first one when it is not in the list. */
export function channelIndex(channelId: string | undefined, channels: readonly { readonly id: string }[]): number {
  const index = channels.findIndex(({ id }) => id === channelId);
  return Math.max(0, index);
}
