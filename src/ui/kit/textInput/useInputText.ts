import type { RefObject } from 'react';
import { useLayoutEffect, useRef, useState } from 'react';
import { isMobile, isTVOS } from '../../../platform/flags';
import { useEffectOnce } from '../../foundation/hooks/useEffectOnce';
import { useEventListener } from '../../foundation/hooks/useEventListener';
import { useFunction } from '../../foundation/hooks/useFunction';
import { ChangeTextEvents } from './ChangeTextEvents';
import type { FocusableTextInputProps } from './textInputProps';

/** Owns a field's text. It lives in a reference and in the element, so typing renders nothing. */
export function useInputText(input: RefObject<HTMLInputElement | null>, props: FocusableTextInputProps) {
  const { initialValue, inputProps, changeTextEventEmitter } = props;
  const value = inputProps?.value;
  const inputText = useRef('');
  const [isEmpty, setIsEmpty] = useState(true);
  const [drawnText, setDrawnText] = useState('');
  const [controlledEdits, setControlledEdits] = useState(0);

  const setText = useFunction((text: string) => {
    if (text === '' || inputText.current === '') setIsEmpty(text === '');
    inputText.current = text;
    // Setting the same text again would move the caret to the end.
    if (input.current && input.current.value !== text) input.current.value = text;
    if (isTVOS) setDrawnText(text);
  });
  const changeText = (text: string) => {
    setText(text);
    (inputProps?.onChangeText ?? props.onChangeText)?.(text);
  };
  const typeText = (text: string) => {
    changeText(text);
    if (value !== undefined) setControlledEdits((count) => count + 1);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: an edit that the owner refuses leaves `value` as it was
  useLayoutEffect(() => {
    if (value !== undefined) setText(value);
  }, [value, controlledEdits, setText]);
  useEffectOnce(() => {
    if (initialValue || isMobile) changeText(initialValue || inputText.current);
  });
  useEventListener(ChangeTextEvents.Change, changeText, changeTextEventEmitter);
  useEventListener(ChangeTextEvents.Clear, () => setText(''), changeTextEventEmitter);

  return { inputText, isEmpty, drawnText, changeText, typeText };
}
