import type { InteractiveProps } from '../Interactive';
import { Interactive } from '../Interactive';

type PassedProps = 'style' | 'onLayout' | 'focusPriority' | 'exitEdges' | 'testID' | 'debugName' | 'scrollOnFocus';

export interface DefaultFocusPrisonProps extends Pick<InteractiveProps, PassedProps | 'children'> {
  readonly focusOnAppear?: boolean;
  readonly onPress?: InteractiveProps['onNativePress'];
  readonly focusPrisonStateChanged?: (isFocused: boolean) => void;
}

/** One focusable element that lets the focus out only through its `exitEdges`. */
export function DefaultFocusPrison({
  focusOnAppear,
  onPress,
  focusPrisonStateChanged,
  ...props
}: DefaultFocusPrisonProps) {
  return (
    <Interactive
      {...props}
      freezeFocus
      // What it holds may be buttons, which can't stand in another.
      role="group"
      hasTVPreferredFocus={focusOnAppear}
      onNativePress={onPress}
      onFocusStateChanged={focusPrisonStateChanged}
    />
  );
}
