import { useState } from 'react';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { KeyState, NativeActionEvent } from '../../../ui/kit/input/nativeActions';
import { useNativeActionHandler } from '../../../ui/kit/input/useNativeActionHandler';
import { useAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';

const SUBMIT_AFTER_MS = 3 * SECOND_MS;

/** Collects the digits of a channel's number, and hands it over when no further one comes. */
export function useRemoteControl(channels: readonly ChannelObject[], onSubmit: (number: number) => void) {
  const [digits, setDigits] = useState('');
  const { isScreenFocused } = useIsScreenFocused();
  const isCovered = useAnyModalVisible();
  const maxLength = String(Math.max(0, ...channels.map(({ lcn }) => lcn))).length;

  useNativeActionHandler({
    actionType: NativeActionEvent,
    // The last digit of a PIN may still be held when its dialog has gone.
    requestedKeyState: KeyState.KeyDown,
    active: isScreenFocused && !isCovered && channels.length > 0 && !mw.configuration.oneChannelUIEnabled,
    handler({ action, isRepeat }) {
      // A digit's value is its number.
      if (typeof action === 'number' && !isRepeat)
        setDigits((typed) => (typed.length < maxLength ? typed : '') + action);
    },
  });

  const cancel = useFunction(() => setDigits(''));
  const submit = useFunction(() => {
    setDigits('');
    if (digits) onSubmit(Number(digits));
  });
  useLazyEffect(() => (digits ? startTimer(SUBMIT_AFTER_MS, submit) : undefined), [digits]);
  return { digits, submit, cancel };
}
