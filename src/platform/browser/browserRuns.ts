import { getRandomString } from '../../core/random';
import type { Runs } from '../runs';
import { withWebStorage } from './webStorage';

const PREFIX = 'zorvan-run-';
const ID_LENGTH = 12;

function createBrowserRuns(): Runs {
  const id = getRandomString(ID_LENGTH);
  // Held until the page is gone, however that happens.
  void navigator.locks?.request(PREFIX + id, () => new Promise<void>(() => {}));
  return {
    id,
    async fetchLiving() {
      const { held = [] } = (await navigator.locks?.query()) ?? {};
      return new Set([id, ...held.map(({ name = '' }) => name.replace(PREFIX, ''))]);
    },
    leaveNote(writeNote) {
      const onPageHide = () => {
        const note = writeNote();
        // The database would need longer than a page that is being closed has.
        if (note) withWebStorage('localStorage', (storage) => storage.setItem(PREFIX + id, note));
      };
      window.addEventListener('pagehide', onPageHide);
      return () => window.removeEventListener('pagehide', onPageHide);
    },
    takeNote: (ended) =>
      withWebStorage('localStorage', (storage) => {
        const note = storage.getItem(PREFIX + ended) ?? undefined;
        storage.removeItem(PREFIX + ended);
        return note;
      }),
  };
}

export const browserRuns = createBrowserRuns();
