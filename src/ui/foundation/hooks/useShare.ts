import { Log } from '../../../core/log';

export interface SharedLink {
  readonly message?: string;
  readonly url: string;
}

const sharing = {
  /** Opens the device's share sheet, and resolves when that has closed or couldn't be opened. */
  async shareLink({ message = '', url }: SharedLink): Promise<void> {
    try {
      await navigator.share({ text: message, url });
    } catch (error) {
      // A browser reports the closing of its sheet as a failure.
      if (!(error instanceof DOMException && error.name === 'AbortError'))
        Log.error('useShare', 'Sharing failed', error);
    }
  },
};

export function useShare() {
  return sharing;
}
