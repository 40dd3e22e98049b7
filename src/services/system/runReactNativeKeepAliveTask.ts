import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MWModulesEmitterEvent } from '../../core/mwEvents';
import { NativeNotificationEvent } from './systemEvents';

const TAG = 'ReactNativeKeepAliveTask';

let runningTask: Promise<void> | undefined;

/** Stays pending until the native side asks it to stop. A second start joins the first. */
export function runReactNativeKeepAliveTask(): Promise<void> {
  Log.debug(TAG, `runReactNativeKeepAliveTask: task ${runningTask ? 'already started' : 'started'}`);
  runningTask ??= new Promise((resolve) => {
    onceStopIsRequested(() => {
      Log.debug(TAG, 'runReactNativeKeepAliveTask: task stopped');
      runningTask = undefined;
      resolve();
    });
  });
  return runningTask;
}

/** A teardown replaces the system service and drops its listeners, so this one moves on to the next. */
function onceStopIsRequested(listener: () => void): void {
  const listen = () =>
    mw.system.once(NativeNotificationEvent.KeepAliveTaskStopRequest, () => {
      for (const unsubscribe of replacements) unsubscribe();
      listener();
    });
  let stopListening = listen();
  const replacements = Object.values(MWModulesEmitterEvent).map((event) =>
    mw.modulesEmitter.on(event, () => {
      stopListening();
      stopListening = listen();
    }),
  );
}
