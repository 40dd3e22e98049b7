import type { InputHTMLAttributes, KeyboardEvent, Ref } from 'react';
import type { LayoutHandler } from '../../foundation/elements/layout';
import { useLayoutRef } from '../../foundation/elements/layout';
import { createStyleResolver } from '../../foundation/elements/resolveStyle';
import type { StyleProp } from '../../foundation/elements/style';
import { useRtl } from '../../foundation/hooks/useRtl';
import './textInput.css';

export interface TextInputProps
  extends Omit<InputHTMLAttributes<HTMLInputElement>, 'style' | 'className' | 'type' | 'value'> {
  readonly style?: StyleProp;
  readonly testID?: string;
  readonly value?: string;
  /** Of an address, the browser drops the space that a phone's keyboard adds after a suggestion. */
  readonly type?: 'text' | 'email';
  readonly secureTextEntry?: boolean;
  readonly placeholderColor?: string;
  readonly keepsKeyboardOnSubmit?: boolean;
  readonly onChangeText?: (text: string) => void;
  /** By the return key. The keyboard closes then, unless told to stay. */
  readonly onSubmitEditing?: () => void;
  readonly onLayout?: LayoutHandler;
  readonly ref?: Ref<HTMLElement>;
}

export const resolveInputStyle = createStyleResolver({
  WebkitAppearance: 'none',
  boxSizing: 'border-box',
  margin: 0,
  padding: 0,
  borderWidth: 0,
  borderStyle: 'solid',
  borderRadius: 0,
  backgroundColor: 'transparent',
});

/** The bare element, without the focus engine. */
export function TextInput(props: TextInputProps) {
  const { testID, secureTextEntry, placeholderColor, keepsKeyboardOnSubmit, ...others } = props;
  const { onChangeText, onSubmitEditing, onLayout, ...attributes } = others;
  const isRtl = useRtl();
  const ref = useLayoutRef(onLayout, props.ref);
  const { className, style } = resolveInputStyle(props.style, isRtl);
  const ownStyle: Readonly<Record<string, string | undefined>> = { ...style, '--placeholder': placeholderColor };

  function submit(event: KeyboardEvent<HTMLInputElement>): void {
    props.onKeyDown?.(event);
    // The key may still choose among an input method's suggestions, which Safari tells by its code alone.
    const isComposing = event.nativeEvent.isComposing || event.keyCode === 229;
    if (event.key !== 'Enter' || isComposing || event.defaultPrevented) return;
    event.preventDefault();
    const input = event.currentTarget;
    onSubmitEditing?.();
    if (!keepsKeyboardOnSubmit) setTimeout(() => input.blur());
  }

  return (
    <input
      dir="auto"
      {...attributes}
      ref={ref}
      type={secureTextEntry ? 'password' : (attributes.type ?? 'text')}
      data-testid={testID}
      className={`text-input ${className}`}
      style={ownStyle}
      onChange={(event) => onChangeText?.(event.currentTarget.value)}
      onKeyDown={submit}
    />
  );
}
