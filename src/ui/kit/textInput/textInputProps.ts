import type { Ref, RefObject } from 'react';
import type { EventEmitter } from '../../../core/EventEmitter';
import type { StyleProp } from '../../foundation/elements/style';
import type { TextAlign } from '../../foundation/text/reverseTextAlign';
import type { InteractiveHandle } from '../Interactive';
import type { ChangeTextEventMap } from './ChangeTextEvents';
import type { TextInputProps } from './TextInput';

export interface InputDimensions {
  readonly inputHeight: number;
  readonly statusBorder: number;
}

/** `nativeElement` is the frame on big screens, and the input itself in the touch interface. */
export interface TextInputHandle extends InteractiveHandle {
  /** Its `focus()` opens the keyboard, which `forceFocus()` doesn't on a television. */
  readonly inputRef: RefObject<HTMLInputElement | null>;
  readonly inputText: RefObject<string>;
  /** Ends the editing. */
  onInputBlur(): void;
}

export interface FocusableTextInputProps
  extends Pick<TextInputProps, 'placeholder' | 'secureTextEntry' | 'autoFocus' | 'maxLength' | 'onLayout' | 'testID'> {
  /** Reported to `onChangeText` at the mount. */
  readonly initialValue?: string;
  readonly onChangeText?: (text: string) => void;
  readonly onSubmitEditing?: (text: string) => void;
  /** Big screens: holds a submit until the keyboard has closed and the field has the focus again. */
  readonly delaySubmitEditing?: boolean;
  /** Big screens: the field has got the focus, or got it back from the keyboard. Elsewhere: a tap began the editing. */
  readonly onFocus?: () => void;
  /** The editing has begun. */
  readonly onInput?: () => void;
  /** The editing has ended. */
  readonly onBlur?: () => void;
  /** Rewrites the text when the editing ends. */
  readonly onBlurTextProcessor?: (text: string) => string;
  /** Answers true when the caller decides where the focus goes after the editing. */
  readonly onInputBlurCapture?: () => boolean;
  /** As read: left and right are mirrored with the layout. */
  readonly textAlign?: TextAlign;
  /** "search" labels the return key so. */
  readonly type?: string;
  /** They win over the field's own. A `value` makes the text controlled. */
  readonly inputProps?: TextInputProps;
  readonly validationError?: boolean;
  readonly success?: boolean;
  readonly clearIcon?: boolean;
  readonly clearIconAction?: () => void;
  readonly editIndicatorIcon?: boolean;
  readonly editIconAction?: () => void;
  readonly searchIcon?: boolean;
  readonly displayMobileBackButton?: boolean;
  /** Otherwise it waits for OK or a click: a television's keyboard covers half of the screen. */
  readonly enterEditModeOnFocus?: boolean;
  readonly changeTextEventEmitter?: EventEmitter<ChangeTextEventMap>;
  readonly touchableContainerStyle?: StyleProp;
  readonly customDimensions?: InputDimensions;
  readonly focusPriority?: number;
  readonly disabled?: boolean;
  readonly ref?: Ref<TextInputHandle>;
}
