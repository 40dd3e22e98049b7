import type { RefObject } from 'react';
import { useEffect, useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { isBigScreen, isMobile, isWeb } from '../../../platform/flags';
import { useEffectOnce } from '../../foundation/hooks/useEffectOnce';
import { useEventListener } from '../../foundation/hooks/useEventListener';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useTimer } from '../../foundation/hooks/useTimer';
import { useUnmountEffect } from '../../foundation/hooks/useUnmountEffect';
import { blurNatively, focusNatively, reveal } from '../focus/platformFocus';
import { useFocusLeaf } from '../focus/useFocusLeaf';
import { keyboardApi } from '../input/keyboardApi';
import { ChangeTextEvents } from './ChangeTextEvents';
import { useKeyboardClosing, useVidaaKeyboard } from './keyboardRules';
import type { FocusableTextInputProps } from './textInputProps';
import { useInputText } from './useInputText';

/**
 * Leads a field from idle to focused to editing and back. It stays the engine's focused leaf while it is edited; only
 * the browser's focus passes between the frame and the input, and with it the keyboard opens and closes.
 */
export function useEditing(
  frame: RefObject<HTMLElement | null>,
  input: RefObject<HTMLInputElement | null>,
  props: FocusableTextInputProps,
) {
  const { disabled, focusPriority, enterEditModeOnFocus } = props;
  const text = useInputText(input, props);
  const vidaa = useVidaaKeyboard();
  const { setTimer, clearTimer } = useTimer();
  const [hasFocus, setHasFocus] = useState(false);
  const [isEditing, setIsEditing] = useState(false);
  // Focus events come in the middle of one another, long before the state above is rendered.
  const now = useRef<{ hasFocus: boolean; isEditing: boolean; heldSubmit?: string; returnFrame?: number }>({
    hasFocus,
    isEditing,
  }).current;

  const setEditing = (isOn: boolean) => {
    now.isEditing = isOn;
    setIsEditing(isOn);
    keyboardApi.setInputFocused(isOn);
  };

  const press = useFunction(() => {
    if (disabled) return;
    if (!input.current) {
      Log.warn('FocusableTextInputNative', 'Input to be focused has a null ref.');
      return;
    }
    const wasEditing = now.isEditing;
    input.current.focus();
    vidaa.notePress();
    if (isMobile && !wasEditing) props.onFocus?.();
  });

  const receiveFocus = useFunction(() => {
    if (frame.current && document.activeElement !== input.current) focusNatively(frame.current, true);
    props.onFocus?.();
    const { heldSubmit } = now;
    now.heldSubmit = undefined;
    if (heldSubmit !== undefined) props.onSubmitEditing?.(heldSubmit);
  });

  const endEditing = useFunction(() => {
    if (!now.isEditing) return;
    setEditing(false);
    const processed = props.onBlurTextProcessor?.(text.inputText.current);
    if (processed !== undefined && processed !== text.inputText.current) text.changeText(processed);
    props.onBlur?.();
    if (props.onInputBlurCapture?.() || !isBigScreen) return;
    // What ended the editing may be a move to another element, from which the focus must not be taken back.
    const takeBack = () => now.hasFocus && !now.isEditing && receiveFocus();
    if (isWeb) now.returnFrame = requestAnimationFrame(takeBack);
    else takeBack();
  });
  const stopEditing = useFunction(() => {
    input.current?.blur();
    endEditing();
  });

  const leaf = useFocusLeaf(frame, {
    disabled,
    focusPriority,
    onPress: press,
    onFocusChange(isFocused) {
      now.hasFocus = isFocused;
      setHasFocus(isFocused);
      if (isFocused) {
        if (enterEditModeOnFocus && document.activeElement !== input.current) setTimer(press, 0);
        receiveFocus();
      } else {
        clearTimer();
        stopEditing();
        if (frame.current) blurNatively(frame.current);
      }
    },
  });

  useKeyboardClosing(isEditing, stopEditing);
  useEventListener(ChangeTextEvents.Blur, stopEditing, props.changeTextEventEmitter);
  useEffect(() => {
    if (disabled) stopEditing();
  }, [disabled, stopEditing]);
  // Not the element's own, which would come before the engine knows the field.
  useEffectOnce(() => {
    if (props.autoFocus) input.current?.focus();
  });
  useUnmountEffect(() => {
    if (now.returnFrame !== undefined) cancelAnimationFrame(now.returnFrame);
    if (now.isEditing) keyboardApi.setInputFocused(false);
  });

  return {
    ...text,
    hasFocus,
    isEditing,
    press,
    stopEditing,
    forceFocus: leaf.forceFocus,
    onInputFocus(): void {
      // The Tab key also reaches a field that lies under a popup.
      if (disabled || (isBigScreen && !leaf.forceFocus())) {
        input.current?.blur();
        return;
      }
      setEditing(true);
      if (frame.current) reveal(frame.current);
      if (isWeb || isMobile) props.onInput?.();
    },
    onInputBlur(): void {
      if (!vidaa.takeOpeningBlur()) endEditing();
    },
    onTyped(typed: string): void {
      text.typeText(typed);
      if (!vidaa.submitsOnChange()) return;
      stopEditing();
      props.onSubmitEditing?.(typed);
    },
    onSubmit(): void {
      if (isBigScreen && props.delaySubmitEditing) now.heldSubmit = text.inputText.current;
      else props.onSubmitEditing?.(text.inputText.current);
    },
  };
}
