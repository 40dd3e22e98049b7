import { useEffect } from 'react';
import { mw } from '../core/mw';
import type { ApplicationState } from '../platform/lifecycle';
import { ZorvanAppStateEventType } from '../platform/platformEvents';
import { zorvanAppState } from '../platform/zorvanAppState';
import { nativeActionEmitter } from '../ui/kit/input/nativeActionEmitter';
import type { NativeActionEvent } from '../ui/kit/input/nativeActions';
import { isPress, NativeActionCaptureEvent } from '../ui/kit/input/nativeActions';

const MOUSE_EVENTS = ['mousemove', 'mousedown', 'wheel'] as const;

const reportActivity = () => mw.inactivityMonitor.reportActivity();

/** Activity at its release, or the question that a key answers would be gone by then, and Back would leave what lies beneath. */
function onKey(event: NativeActionEvent): void {
  mw.inactivityMonitor.lastKeyTimeMs = Date.now();
  if (isPress(event)) reportActivity();
}

function followAppState(state: ApplicationState): void {
  if (state === 'active') {
    mw.inactivityMonitor.start();
    reportActivity();
  } else if (state === 'background') {
    mw.inactivityMonitor.stop();
  }
}

/** Watches over a viewer who may have fallen asleep, and tells of every key and of the mouse. */
export function AppInactivityMonitor() {
  useEffect(() => {
    followAppState(zorvanAppState.currentState);
    const stopFollowing = zorvanAppState.addEventListener(ZorvanAppStateEventType.Change, followAppState).remove;
    const stopListening = nativeActionEmitter.on(NativeActionCaptureEvent, onKey);
    // While capturing, because some of what is pressed or scrolled keeps the event to itself.
    for (const name of MOUSE_EVENTS) addEventListener(name, reportActivity, { capture: true, passive: true });
    return () => {
      stopFollowing();
      stopListening();
      for (const name of MOUSE_EVENTS) removeEventListener(name, reportActivity, { capture: true });
      mw.inactivityMonitor.stop();
    };
  }, []);
  return null;
}
