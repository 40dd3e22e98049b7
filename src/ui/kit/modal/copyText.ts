import { IconType } from '../icon/IconType';
import { showToast } from './showToast';

/** Says so with that message once it is done. Rejects where the browser doesn't allow it. */
export async function copyText(text: string, message: string): Promise<void> {
  await navigator.clipboard.writeText(text);
  showToast({ icon: IconType.Check, message });
}
