import { useEffect, useState } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { removeVirtualChannels } from '../../services/epg/epgRequest';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useSTBMenuState } from '../../ui/foundation/navigation/useSTBMenu';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { isPress, KeyState, NativeActions } from '../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../ui/kit/input/useNativeActionListener';
import { useAnyModalVisible } from '../../ui/kit/modal/useAnyModalVisible';
import { findChannelByNumber } from '../guide/header/findChannelByNumber';
import { useRemoteControl } from '../guide/header/useRemoteControl';
import type { ZapStep } from '../player/tune/findNeighbour';
import type { Television } from './Television';

/** The keys that lead to another channel, whatever has the focus. Answers the number as far as it has been typed. */
export function useChannelKeys(television: Television, hasNotice: boolean) {
  const { channels, isInPast, zap, endZap, anticipate, updateCurrentChannel } = television;
  // Whoever types a number means that channel, also where their favourites lack it.
  const [lineup, setLineup] = useState<readonly ChannelObject[]>();
  const findTyped = (typed: number) => {
    const isTyped = ({ lcn }: ChannelObject) => lcn === typed;
    return channels.find(isTyped) ?? lineup?.find(isTyped) ?? findChannelByNumber(channels, typed);
  };
  const number = useRemoteControl(lineup ?? channels, (typed) => {
    const chosen = findTyped(typed);
    if (chosen) updateCurrentChannel(chosen);
  });
  const isTyping = number.digits !== '';
  useEffect(() => {
    if (!isTyping) return;
    mw.catalog
      .getAllChannels()
      .then((all) => setLineup(removeVirtualChannels(all)))
      .catch((error: unknown) => Log.warn('TvScreen', 'Only the list in use is known', error));
  }, [isTyping]);
  const typedChannel = isTyping ? findTyped(Number(number.digits)) : undefined;
  useEffect(() => {
    if (typedChannel) anticipate(typedChannel);
  }, [typedChannel, anticipate]);

  const { isScreenFocused } = useIsScreenFocused();
  const isMenuFocused = useSTBMenuState()?.hasFocus ?? false;
  const keyDown = { keyState: KeyState.KeyDown, active: !useAnyModalVisible() && !isMenuFocused };
  useNativeActionListener(NativeActions.PageUp, ({ isRepeat }) => zap(1, isRepeat), keyDown);
  useNativeActionListener(NativeActions.PageDown, ({ isRepeat }) => zap(-1, isRepeat), keyDown);
  // The buttons of a notice stand side by side, and have no use for these.
  const keyOverNotice = { ...keyDown, active: keyDown.active && hasNotice };
  const stepFromNotice = (step: ZapStep, isRepeat?: boolean) => isInPast() || zap(step, isRepeat);
  useNativeActionListener(NativeActions.Up, ({ isRepeat }) => stepFromNotice(1, isRepeat), keyOverNotice);
  useNativeActionListener(NativeActions.Down, ({ isRepeat }) => stepFromNotice(-1, isRepeat), keyOverNotice);
  useEventListener('NativeActionEvent', (event) => isPress(event) && endZap(), nativeActionEmitter, isScreenFocused);
  return number;
}
