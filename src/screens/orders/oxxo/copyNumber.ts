import { Log } from '../../../core/log';
import { copyText } from '../../../ui/kit/modal/copyText';

/** Where that fails, the viewer still reads it. */
export async function copyNumber(number: string, message: string): Promise<void> {
  await copyText(number, message).catch((error: unknown) => {
    Log.warn('CopyNumber', 'The number could not be copied', error);
  });
}
