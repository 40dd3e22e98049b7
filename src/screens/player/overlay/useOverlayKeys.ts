import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { isPress, NativeActionEvent, NativeActions } from '../../../ui/kit/input/nativeActions';

/** Either the picture shows what has come of them, or nothing has, or they lead away. */
const QUIET_ACTIONS: ReadonlySet<NativeActions> = new Set([
  NativeActions.Left,
  NativeActions.Right,
  NativeActions.Back,
  NativeActions.Stop,
  NativeActions.EndPlayback,
  NativeActions.FastForward,
  NativeActions.Rewind,
  NativeActions.SkipForward,
  NativeActions.SkipBackward,
  NativeActions.Restart,
  NativeActions.ShowSubAudioMenu,
  NativeActions.ToggleCC,
  NativeActions.SwitchAudioTrack,
]);

interface Overlay {
  readonly isVisible: boolean;
  readonly show: () => void;
}

/** Keys bring the overlay up, and keep it while the viewer uses it. */
export function useOverlayKeys({ isVisible, show }: Overlay, isOkTaken: boolean): void {
  const { isScreenFocused } = useIsScreenFocused();
  const onAction = (event: NativeActionEvent) => {
    // What is under the hidden focus must still be hidden when the key comes up, or that would press it.
    const isQuiet = event.action === NativeActions.Ok ? isOkTaken || !isPress(event) : QUIET_ACTIONS.has(event.action);
    if (isVisible || !isQuiet) show();
  };
  useEventListener(NativeActionEvent, onAction, nativeActionEmitter, isScreenFocused);
  // The Tab key is no action, and finds only what is shown.
  useEventListener('keydown', ({ key }) => key === 'Tab' && show(), window, isScreenFocused);
}
