import type { ComponentRef, ReactNode, Ref } from 'react';
import { useImperativeHandle, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../foundation/dimensions';
import { createStyles, defaultStyles } from '../foundation/theme/createStyles';
import { isHoverIntended } from './focus/pointer';
import type { FocusLeafHandle } from './focus/useFocusLeaf';
import { useFocusLeaf } from './focus/useFocusLeaf';

export interface InteractiveProps {
  readonly onPress?: () => void;
  readonly disabled?: boolean;
  readonly focusPriority?: number;
  readonly style?: StyleProp<ViewStyle>;
  readonly styleFocused?: StyleProp<ViewStyle>;
  readonly accessibilityLabel?: string;
  readonly testID?: string;
  /** Stays empty in the touch interface, which has no focus. */
  readonly ref?: Ref<FocusLeafHandle>;
  readonly children?: ReactNode | ((isFocused: boolean) => ReactNode);
}

const styles = createStyles({
  // A browser gives its buttons a font and a colour of their own.
  base: { cursor: 'pointer', touchAction: 'manipulation', fontFamily: 'inherit', color: 'inherit' },
  pressed: { opacity: dimensions.opacity.xhigh },
});

function ZorvanInteractive({ onPress, disabled, focusPriority, ref, children, ...props }: InteractiveProps) {
  const view = useRef<ComponentRef<typeof View> & HTMLElement>(null);
  const [isFocused, setIsFocused] = useState(false);
  const leaf = useFocusLeaf(view, {
    onPress,
    disabled,
    focusPriority,
    onFocusChange(hasFocus) {
      setIsFocused(hasFocus);
      // The browser's own focus follows, for the Tab key and for screen readers.
      if (hasFocus) view.current?.focus({ preventScroll: true });
      else view.current?.blur();
    },
  });
  useImperativeHandle(ref, () => leaf, [leaf]);

  return (
    <View
      ref={view}
      role="button"
      aria-label={props.accessibilityLabel}
      testID={props.testID}
      dataSet={isFocused ? { focused: true } : undefined}
      style={[styles.base, defaultStyles.noOutline, props.style, isFocused && props.styleFocused]}
      onFocus={() => leaf.forceFocus()}
      onMouseMove={(event) => isHoverIntended(event) && leaf.forceFocus()}
      onClick={() => leaf.forceFocus() && !disabled && onPress?.()}
    >
      {typeof children === 'function' ? children(isFocused) : children}
    </View>
  );
}

function MobileInteractive({ onPress, disabled, children, ...props }: InteractiveProps) {
  const [isPressed, setIsPressed] = useState(false);
  return (
    <View
      role="button"
      aria-label={props.accessibilityLabel}
      aria-disabled={disabled}
      testID={props.testID}
      style={[styles.base, props.style, isPressed && !disabled && styles.pressed]}
      onTouchStart={() => setIsPressed(true)}
      onTouchEnd={() => setIsPressed(false)}
      onTouchCancel={() => setIsPressed(false)}
      onClick={() => !disabled && onPress?.()}
    >
      {typeof children === 'function' ? children(false) : children}
    </View>
  );
}

/** The one pressable element: a leaf of the focus engine on big screens, a touchable elsewhere. */
export const Interactive = isBigScreen ? ZorvanInteractive : MobileInteractive;
