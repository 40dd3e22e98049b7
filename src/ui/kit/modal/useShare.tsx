import { Log } from '../../../core/log';
import { t } from '../../../i18n/i18n';
import { IconType } from '../icon/IconType';
import { copyText } from './copyText';
import { showToast } from './showToast';

export interface SharedLink {
  readonly message?: string;
  readonly url: string;
}

const sharing = {
  /** Opens the device's share sheet, and resolves when that has closed. Without one it copies the link, and says so. */
  async shareLink({ message = '', url }: SharedLink): Promise<void> {
    if (!navigator.share) return copyLink(url);
    try {
      await navigator.share({ text: message, url });
    } catch (error) {
      // A browser reports the closing of its sheet as a failure.
      if (error instanceof DOMException && error.name === 'AbortError') return;
      Log.warn('useShare', 'Sharing failed', error);
      await copyLink(url);
    }
  },
};

export function useShare() {
  return sharing;
}

async function copyLink(url: string): Promise<void> {
  try {
    await copyText(url, t('common.linkCopied'));
  } catch (error) {
    Log.warn('useShare', 'The link could not be copied', error);
    // It can still be read.
    showToast({ icon: IconType.Share, message: url });
  }
}
