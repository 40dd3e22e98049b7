/*
 * Turns digits from the remote control into a channel. Each digit that leads to a channel makes
 * the tuner anticipate it, and the finished number chooses it. When typing begins the full lineup
 * is fetched, so that numbers outside the list in use can be found as well.
 */
import { useEffect, useState } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { removeVirtualChannels } from '../../services/epg/epgRequest';
import { findChannelByNumber } from '../guide/header/findChannelByNumber';
import { useRemoteControl } from '../guide/header/useRemoteControl';
import type { Television } from './Television';

/** Leads to the channel whose number is typed. Answers the number as far as it has come. */
export function useTypedChannel({
  channels,
  anticipate,
  updateCurrentChannel,
}: Pick<Television, 'channels' | 'anticipate' | 'updateCurrentChannel'>) {
  // Whoever types a number means that channel, also where their favourites lack it.
  const [lineup, setLineup] = useState<readonly ChannelObject[]>();
  const findTyped = (typed: number) => {
    const isTyped = ({ lcn }: ChannelObject) => lcn === typed;
    // An exact match in the list in use wins, then one in the full lineup; the looser search comes
    // last, so it can't hide a channel that really has the number.
    return channels.find(isTyped) ?? lineup?.find(isTyped) ?? findChannelByNumber(channels, typed);
  };
  const number = useRemoteControl(lineup ?? channels, (typed) => {
    const chosen = findTyped(typed);
    if (chosen) updateCurrentChannel(chosen);
  });
  const isTyping = number.digits !== '';
  // Runs when typing starts, not at each digit. If the request fails, an earlier lineup stays in
  // use.
  useEffect(() => {
    if (!isTyping) return;
    mw.catalog
      .getAllChannels()
      .then((all) => setLineup(removeVirtualChannels(all)))
      .catch((error: unknown) => Log.warn('TvScreen', 'Only the list in use is known', error));
  }, [isTyping]);
  // The check for typing is needed because `Number('')` is 0, which would start a search for
  // channel 0.
  const typedChannel = isTyping ? findTyped(Number(number.digits)) : undefined;
  useEffect(() => {
    if (typedChannel) anticipate(typedChannel);
  }, [typedChannel, anticipate]);
  return number;
}
