import { Log } from '../core/log';
import { asyncStorage } from '../platform/asyncStorage';
import { platformServices } from '../platform/platformServices';
import type { StoredItem } from '../platform/storage';
import type { Styling } from './Styling';
import { stylingFromStoredText } from './Styling';

const CACHED_KEY = 'cachedStyling';

const revisionKey = (revision: string) => `styling-${revision}`;

function findSpinnerColor({ gradient3 }: Styling['styling']): string | undefined {
  const color = typeof gradient3 === 'object' && gradient3.start;
  return typeof color === 'string' ? color : undefined;
}

async function read(key: string): Promise<Styling | null> {
  try {
    const text = await asyncStorage.getPersistentItem(key);
    return text ? stylingFromStoredText(text) : null;
  } catch (error) {
    Log.error('CMS', 'getCachedStyling error', error);
    return null;
  }
}

/** Keeps the revisions that were offered, and the one that was applied for the next start. Reading never fails. */
export const stylingStore = {
  getCached: () => read(CACHED_KEY),
  setCached(styling: Styling): Promise<void> {
    platformServices.display.keepLoadingPicture?.(
      styling.images['loadingScreen.default'],
      findSpinnerColor(styling.styling),
    );
    return asyncStorage.setPersistentItem(CACHED_KEY, JSON.stringify(styling));
  },
  removeCached(): Promise<void> {
    platformServices.display.keepLoadingPicture?.();
    return asyncStorage.removePersistentItem(CACHED_KEY);
  },

  getRevision: (revision: string) => read(revisionKey(revision)),
  setRevision: (styling: Styling) =>
    asyncStorage.setPersistentItem(revisionKey(styling.revision), JSON.stringify(styling)),
  async removeRevision(revision: string): Promise<void> {
    const key = revisionKey(revision);
    // Most starts have had the look already.
    if (await asyncStorage.getPersistentItem(key)) await asyncStorage.removePersistentItem(key);
  },

  async getCrossLoginData(): Promise<StoredItem[]> {
    const value = await asyncStorage.getPersistentItem(CACHED_KEY);
    return value ? [{ key: CACHED_KEY, value }] : [];
  },
};
