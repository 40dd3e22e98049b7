import type { MouseEvent, ReactNode, Ref } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import type { ViewProps } from '../../foundation/elements/View';
import type { HitSlopSize } from '../input/HitSlop';
import type { Direction } from '../input/nativeActions';

export interface InteractiveHandle {
  readonly debugName: string;
  readonly nativeElement: HTMLElement | null;
  /** Fails under a popup, in a covered screen, and in the touch interface, which has no focus. */
  forceFocus(): { readonly success: boolean };
}

export interface InteractiveEvent {
  readonly target: HTMLElement | null;
}

interface OwnProps {
  readonly onPress?: () => void;
  /** After `onPress`. A press by OK has no event. */
  readonly onNativePress?: (event?: MouseEvent) => void;
  /** `preventScroll` comes with a focus that the pointer brought: scrolling would pull the element from under it. */
  readonly onFocus?: (event: InteractiveEvent, options?: { readonly preventScroll: true }) => void;
  readonly onBlur?: (event: InteractiveEvent) => void;
  readonly onFocusStateChanged?: (isFocused: boolean) => void;
  readonly onHoverIn?: () => void;
  readonly onHoverOut?: () => void;
  /** It can't get the focus or be pressed, but keeps the focus that it has. */
  readonly disabled?: boolean;
  readonly focusPriority?: number;
  /** Arrows lead away only through `exitEdges`, and hovering doesn't focus it. */
  readonly freezeFocus?: boolean;
  readonly exitEdges?: readonly Direction[];
  /** False keeps an enclosing scroll view from following the focus. */
  readonly scrollOnFocus?: boolean;
  /** Takes the focus when it is shown; not in a desktop browser. */
  readonly hasTVPreferredFocus?: boolean;
  /** Never gets the focus, but can be clicked and tapped. */
  readonly mouseOnly?: boolean;
  readonly ignoreMouseEvents?: boolean;
  /** A click focuses it even if it is frozen. */
  readonly focusOnPress?: boolean;
  readonly hitSlop?: HitSlopSize;
  /** With it, focus and blur are logged. */
  readonly debugName?: string;
  readonly style?: StyleProp;
  readonly styleFocused?: StyleProp;
  /** The background while a finger is on it. Without it the element dims. */
  readonly underlayColor?: string;
  readonly pressFeedbackDisabled?: boolean;
  readonly accessibilityLabel?: string;
  readonly ref?: Ref<InteractiveHandle>;
  readonly children?: ReactNode | ((isFocused: boolean) => ReactNode);
}

export interface InteractiveProps extends OwnProps, Omit<ViewProps, keyof OwnProps> {}

/** Those of the props that are meant for the view itself. */
export function viewPropsOf(props: InteractiveProps): ViewProps {
  const {
    onPress,
    onNativePress,
    onFocus,
    onBlur,
    onFocusStateChanged,
    onHoverIn,
    onHoverOut,
    disabled,
    focusPriority,
    freezeFocus,
    exitEdges,
    scrollOnFocus,
    hasTVPreferredFocus,
    mouseOnly,
    ignoreMouseEvents,
    focusOnPress,
    hitSlop,
    debugName,
    style,
    styleFocused,
    underlayColor,
    pressFeedbackDisabled,
    accessibilityLabel,
    ref,
    children,
    ...viewProps
  } = props;
  return { role: 'button', 'aria-label': accessibilityLabel, 'aria-disabled': disabled, ...viewProps };
}
