/*
 * Draws a labelled text field that takes part in two kinds of focus: that of the app's focus
 * engine, through `useFocusLeaf`, and the native one of the `TextInput`. `hasFocus` follows the
 * first and `isEditing` the second, and either gives the field its focused look. Off television
 * the engine's focus brings the native one along at once; on television that waits for a press.
 * When the engine's focus leaves, the input is blurred too.
 */
import type { ComponentRef, Ref } from 'react';
import { useId, useImperativeHandle, useRef, useState } from 'react';
import type { StyleProp, TextInputProps, ViewStyle } from 'react-native';
import { TextInput, View } from 'react-native';
import { isBigScreen, isTV } from '../../platform/flags';
import { dimensions } from '../foundation/dimensions';
import { useRtl } from '../foundation/hooks/useRtl';
import { TextType } from '../foundation/text/TextType';
import { getTextStyle } from '../foundation/text/textStyles';
import { createStyles, defaultStyles } from '../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../foundation/theme/StylesUpdater';
import { isHoverIntended } from './focus/pointer';
import { useFocusLeaf } from './focus/useFocusLeaf';
import { useBackPressCapture } from './input/useBackPressCapture';
import { ZorvanText } from './text/ZorvanText';

export interface TextInputHandle {
  /** Takes the focus and opens the keyboard. */
  edit(): void;
  /** Takes the focus; a television's keyboard stays closed until OK. */
  forceFocus(): void;
}

/**
 * `onFocus` and `onBlur` are left out because the component needs both to track editing. `style`
 * goes to the box around the label and the field, not to the field.
 */
interface Props extends Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur'> {
  readonly label: string;
  readonly validationError?: boolean;
  readonly focusPriority?: number;
  readonly style?: StyleProp<ViewStyle>;
  readonly ref?: Ref<TextInputHandle>;
}

const { inputs, margins, radius } = dimensions;

const stylesUpdater = new StylesUpdater(({ defaultColors: { accent }, input, focusableTextInput: { border } }) =>
  createStyles({
    label: { color: input.label, marginBottom: margins.small + margins.xsmall },
    field: {
      ...defaultStyles.noOutline,
      ...getTextStyle({ textType: TextType.Input }),
      height: inputs.height,
      paddingHorizontal: inputs.padding,
      borderRadius: radius.xLarge,
      borderWidth: inputs.focusBorder,
      borderColor: 'transparent',
      backgroundColor: input.background.unfocused,
      color: input.text.unfocused,
    },
    focused: { backgroundColor: input.background.focused, borderColor: accent, color: input.text.focused },
    invalid: { borderColor: border.error },
    ltr: { textAlign: 'left' },
    rtl: { textAlign: 'right' },
  }),
);

/**
 * A labelled line of text. On a television the focus only rests on it until OK, because editing opens a keyboard
 * that covers half of the screen; everywhere else having the focus is editing.
 */
export function FocusableTextInput({ label, validationError, focusPriority, style, ref, ...inputProps }: Props) {
  const styles = useStyles(stylesUpdater);
  const alignment = useRtl() ? styles.rtl : styles.ltr;
  const labelId = useId();
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [hasFocus, setHasFocus] = useState(false);
  const [isEditing, setIsEditing] = useState(false);

  // Asks for the native focus only; the input's `onFocus` then brings in the engine on big screens
  // and sets `isEditing`.
  const edit = () => input.current?.focus();
  const leaf = useFocusLeaf(input, {
    focusPriority,
    onPress: edit,
    onFocusChange(isFocused) {
      setHasFocus(isFocused);
      // The native focus has to leave with the engine's, or typing would still go to this field
      // while another element is focused.
      if (!isFocused) input.current?.blur();
      else if (!isTV) edit();
    },
  });
  useImperativeHandle(ref, () => ({ edit, forceFocus: isTV ? leaf.forceFocus : edit }));
  // Back ends the editing and nothing more: the blur sets `isEditing` to false, which turns this
  // capture off again, so the next Back is not taken here.
  useBackPressCapture(() => {
    input.current?.blur();
    return true;
  }, isTV && isEditing);

  // Runs however the native focus arrived, by a tap, by Tab or by `edit`. On big screens the
  // engine must agree first; if it refuses, the input is blurred and `isEditing` is not set.
  const onFocus = () => {
    // The Tab key also reaches a field that lies under a popup.
    if (isBigScreen && !leaf.forceFocus()) input.current?.blur();
    else setIsEditing(true);
  };

  return (
    <View style={style} onMouseMove={(event) => isTV && isHoverIntended(event) && leaf.forceFocus()}>
      <ZorvanText id={labelId} textType={TextType.InputLabel} style={styles.label}>
        {label}
      </ZorvanText>
      <TextInput
        ref={input}
        submitBehavior="submit"
        {...inputProps}
        aria-labelledby={labelId}
        aria-invalid={validationError}
        dataSet={hasFocus ? { focused: true } : undefined}
        style={[styles.field, alignment, (hasFocus || isEditing) && styles.focused, validationError && styles.invalid]}
        onFocus={onFocus}
        onBlur={() => setIsEditing(false)}
      />
    </View>
  );
}
