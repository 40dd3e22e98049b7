import { isAndroidMobile } from '../../platform/flags';
import { platformServices } from '../../platform/platformServices';

/** The native side starts the task by this name. */
const TASK_NAME = 'ReactNativeKeepAliveTask';

/** These systems halt the scripts of an application that shows no screen, unless a task of it is running. */
export const reactNativeKeepAliveTaskRequired = isAndroidMobile;

export function registerHeadlessTasks(): void {
  if (!reactNativeKeepAliveTaskRequired) return;
  platformServices.headlessTasks?.register(TASK_NAME, () => async () => {
    const { runReactNativeKeepAliveTask } = await import('./runReactNativeKeepAliveTask');
    return runReactNativeKeepAliveTask();
  });
}
