import { Log } from '../../../core/log';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';

/** Tells the viewer only once it is done. */
export async function copyNumber(number: string, message: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(number);
    showToast({ icon: IconType.Check, message });
  } catch (error) {
    Log.warn('CopyNumber', 'The number could not be copied', error);
  }
}
