/*
 * Mirrors the picture-in-picture mode of the system service in React state. The start of a
 * transition sets one of the two phases in between, and the completed change then sets Enabled or
 * Disabled. Both listeners depend on the screen's focus, so a change may pass unheard while the
 * screen is out of sight; when focus returns, the mode is read afresh from the service.
 */
import { useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { PipModeTransitionType } from '../../../platform/nativeSystem';
import { NativeNotificationEvent } from '../../../services/system/systemEvents';
import { useChangeEffect } from '../hooks/useChangeEffect';
import { useServiceListener } from '../mwHooks/useServiceListener';
import { PipModeState } from './PipModeState';
import { useIsScreenFocused } from './useIsScreenFocused';

const TAG = 'usePipModeState';

/** Never one of the two phases in between. */
function getCurrentPipModeState(): PipModeState {
  return mw.system.pictureInPictureEnabled ? PipModeState.Enabled : PipModeState.Disabled;
}

function mapPipModeTransitionTypeToPipModeState(type: PipModeTransitionType): PipModeState {
  if (type === PipModeTransitionType.EnablePipMode) return PipModeState.Enabling;
  if (type === PipModeTransitionType.DisablePipMode) return PipModeState.Disabling;
  // The listener below catches this, so an unknown type is logged and leaves the state as it was.
  throw new Error(`Unknown transition type '${type}'`);
}

/** Stands still while its screen is covered, and catches up afterwards. */
export function usePipModeState(): PipModeState {
  // Passed as a function, so that React reads the service for the first render only.
  const [state, setState] = useState(getCurrentPipModeState);
  const { isScreenFocused } = useIsScreenFocused();

  useServiceListener(
    NativeNotificationEvent.PipModeTransitionStartedEvent,
    ({ transitionType }) => {
      try {
        const next = mapPipModeTransitionTypeToPipModeState(transitionType);
        Log.debug(TAG, 'onPipModeTransitionStarted: PiP mode state changed to:', next);
        setState(next);
      } catch (error) {
        Log.error(TAG, 'onPipModeTransitionStarted: error changing PiP mode state:', error);
      }
    },
    () => mw.system,
    isScreenFocused,
  );
  useServiceListener(
    NativeNotificationEvent.PipModeChangedEvent,
    ({ enabled }) => {
      Log.debug(TAG, 'onPipModeChanged: PiP mode enabled:', enabled);
      setState(enabled ? PipModeState.Enabled : PipModeState.Disabled);
    },
    () => mw.system,
    isScreenFocused,
  );
  useChangeEffect(() => {
    if (!isScreenFocused) return;
    // The service's flag knows two values. If a transition is under way at this moment, its phase
    // is not shown, and the next event corrects the state.
    const current = getCurrentPipModeState();
    Log.debug(TAG, 'Current PiP mode state:', current);
    setState(current);
  }, [isScreenFocused]);

  return state;
}
