/*
 * Draws a pressable element in one of two forms, chosen once by `isBigScreen` when the module
 * loads. The big-screen form is a leaf of the focus engine: hover, native focus and the handle ask
 * for the focus through `forceFocus`, and the outcome arrives in `onFocusChange`, which updates
 * the state, the native focus and the caller's callbacks. The touch form has no focus and shows
 * press feedback instead. Both hand their presses to `press` and their children to `drawContent`.
 */
import type { MouseEvent } from 'react';
import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { Log } from '../../core/log';
import { isBigScreen, isDesktopBrowser, isVidaa } from '../../platform/flags';
import { dimensions } from '../foundation/dimensions';
import { View } from '../foundation/elements/View';
import { useFunction } from '../foundation/hooks/useFunction';
import { createStyles, defaultStyles } from '../foundation/theme/createStyles';
import { focusManager } from './focus/FocusManager';
import type { InteractiveProps } from './focus/interactiveProps';
import { viewPropsOf } from './focus/interactiveProps';
import { blurNatively, focusNatively } from './focus/platformFocus';
import { isHoverIntended, isMousePressEvent } from './focus/pointer';
import { useFocusability } from './focus/useFocusability';
import { useFocusLeaf } from './focus/useFocusLeaf';
import { HitSlop } from './input/HitSlop';

export type { InteractiveHandle, InteractiveProps } from './focus/interactiveProps';

const styles = createStyles({
  // A browser gives its buttons a font and a colour of their own.
  base: { cursor: 'pointer', touchAction: 'manipulation', fontFamily: 'inherit', color: 'inherit' },
  disabled: { cursor: 'auto' },
  pressed: { opacity: dimensions.opacity.xhigh },
});

/**
 * The check of `disabled` belongs here, since neither click handler makes it before calling. A
 * press that comes from the focus engine has no event, so `onNativePress` must cope with
 * undefined.
 */
function press({ disabled, onPress, onNativePress }: InteractiveProps, event?: MouseEvent): void {
  if (disabled) return;
  // A button on a pressable tile takes the click alone.
  if (onPress || onNativePress) event?.stopPropagation();
  onPress?.();
  onNativePress?.(event);
}

/**
 * Children may be a function of the focus; the touch form passes false, so there they are drawn as
 * unfocused.
 */
function drawContent({ hitSlop, children }: InteractiveProps, isFocused: boolean) {
  return (
    <>
      {hitSlop !== undefined && <HitSlop size={hitSlop} />}
      {typeof children === 'function' ? children(isFocused) : children}
    </>
  );
}

function ZorvanInteractive(props: InteractiveProps) {
  const { disabled, mouseOnly, freezeFocus, ignoreMouseEvents, debugName, testID, onLayout } = props;
  const view = useRef<HTMLElement>(null);
  // Tells `onFocusChange` that the pointer brought the focus. It is a ref because it has to be
  // readable during the same call that asks for the focus.
  const isFocusedByHover = useRef(false);
  const [isFocused, setIsFocused] = useState(false);
  const isFocusable = useFocusability();
  // Both flags keep the element out of the engine's reach, but a `mouseOnly` one can still be
  // clicked.
  const takesFocus = !disabled && !mouseOnly;

  const leaf = useFocusLeaf(view, {
    disabled: !takesFocus,
    focusPriority: props.focusPriority,
    freezeFocus,
    exitEdges: props.exitEdges,
    onPress: () => press(props),
    onFocusChange(hasFocus) {
      const target = view.current;
      if (debugName) Log.debug('useFocused', `${hasFocus ? 'Focused' : 'Blurred'} ${debugName}`);
      setIsFocused(hasFocus);
      if (hasFocus) {
        // No scrolling after a hover: it would move the element away from under the pointer, and
        // perhaps bring another one there.
        if (target) focusNatively(target, props.scrollOnFocus !== false && !isFocusedByHover.current);
        props.onFocus?.({ target }, isFocusedByHover.current ? { preventScroll: true } : undefined);
      } else {
        // Forgotten with the focus, so that a later arrival by key scrolls again.
        isFocusedByHover.current = false;
        if (target) blurNatively(target);
        props.onBlur?.({ target });
      }
      props.onFocusStateChanged?.(hasFocus);
    },
  });
  const forceFocus = useFunction(() => ({ success: isFocusable && leaf.forceFocus() }));
  useImperativeHandle(
    props.ref,
    () => ({ debugName: debugName ?? testID ?? '', nativeElement: view.current, forceFocus }),
    [debugName, testID, forceFocus],
  );

  // The effect hangs on this one boolean, so an element that is disabled at first takes the focus
  // once it is enabled, and an ordinary render doesn't pull the focus back.
  const wantsFocus = props.hasTVPreferredFocus && isFocusable && !isDesktopBrowser && takesFocus;
  useLayoutEffect(() => {
    if (wantsFocus) forceFocus();
  }, [wantsFocus, forceFocus]);

  // A focused element is skipped, because `onFocusChange` reports the false when the focus goes.
  // One without the focus has no such change to report and gets its false here, also when it
  // mounts disabled.
  const reportDisabled = useFunction(() => isFocused || props.onFocusStateChanged?.(false));
  useEffect(() => {
    if (disabled) reportDisabled();
  }, [disabled, reportDisabled]);

  const onMouseMove = (event: MouseEvent) => {
    if (ignoreMouseEvents || disabled || freezeFocus || !isHoverIntended(event)) return;
    // Comes before the check of `isFocused`: even when this element already has the focus, a
    // pressable one around it must not take it for the same movement.
    event.stopPropagation();
    if (isFocused) return;
    // Set before asking, as the focus change can arrive during the call. A refusal takes it back,
    // or the next focus by key would not scroll.
    isFocusedByHover.current = true;
    if (!forceFocus().success) isFocusedByHover.current = false;
  };
  const onClick = (event: MouseEvent) => {
    // Only mouse presses are filtered here; another click goes on even with `ignoreMouseEvents`.
    if (isMousePressEvent(event.nativeEvent)) {
      // Vidaa sends an OK along with each click of its pointer.
      if (isVidaa) Log.debug('ZorvanInteractive', 'Ignoring click event');
      if (isVidaa || ignoreMouseEvents) return;
    }
    if (!isFocusable) return;
    // Before the press, so that a focus moved by the handler isn't taken back to this element.
    if (props.focusOnPress) forceFocus();
    press(props, event);
  };

  return (
    <View
      tabIndex={takesFocus ? 0 : -1}
      onMouseMove={onMouseMove}
      {...viewPropsOf(props)}
      ref={view}
      data-focused={isFocused || undefined}
      style={[
        styles.base,
        disabled && styles.disabled,
        defaultStyles.noOutline,
        props.style,
        isFocused && props.styleFocused,
      ]}
      onFocus={({ target, currentTarget }) => {
        // The Tab key and a click can put the browser's focus where the engine's can't follow.
        if (target === currentTarget && !forceFocus().success) view.current?.blur();
      }}
      // Pressing the mouse would give the element the browser's focus, and the engine's with it.
      onMouseDown={
        ignoreMouseEvents || mouseOnly || freezeFocus ? (event) => event.preventDefault() : props.onMouseDown
      }
      onMouseEnter={(event) => {
        props.onMouseEnter?.(event);
        props.onHoverIn?.();
      }}
      onMouseLeave={(event) => {
        // The focus stays, so that the next key has something to act on.
        props.onMouseLeave?.(event);
        props.onHoverOut?.();
      }}
      onLayout={
        onLayout &&
        ((layout) => {
          // The caller hears of the new layout before the engine measures. Without an `onLayout`
          // no listener is set, and this update does not happen either.
          onLayout(layout);
          focusManager.updateNodeGeometry();
        })
      }
      onClick={onClick}
    >
      {drawContent(props, isFocused)}
    </View>
  );
}

function MobileInteractive(props: InteractiveProps) {
  const { disabled, underlayColor, pressFeedbackDisabled, debugName, testID } = props;
  const view = useRef<HTMLElement>(null);
  const [isPressed, setIsPressed] = useState(false);
  useImperativeHandle(
    props.ref,
    () => ({
      debugName: debugName ?? testID ?? '',
      nativeElement: view.current,
      // There is no focus to give here, so a caller written for both forms gets a refusal instead
      // of a missing method.
      forceFocus: () => ({ success: false }),
    }),
    [debugName, testID],
  );

  // Also used for the first movement of a finger, so that a scroll begun on the element doesn't
  // leave it looking pressed. The press itself comes from the click and isn't affected.
  const release = () => setIsPressed(false);
  const feedback = underlayColor ? { backgroundColor: underlayColor } : styles.pressed;
  return (
    <View
      onTouchStart={() => setIsPressed(!pressFeedbackDisabled)}
      onTouchMove={release}
      onTouchEnd={release}
      onTouchCancel={release}
      {...viewPropsOf(props)}
      ref={view}
      style={[styles.base, props.style, isPressed && !disabled && feedback]}
      onClick={(event) => press(props, event)}
    >
      {drawContent(props, false)}
    </View>
  );
}

/** The one pressable element: a leaf of the focus engine on big screens, a touchable elsewhere. */
export const Interactive = isBigScreen ? ZorvanInteractive : MobileInteractive;
