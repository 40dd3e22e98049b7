import { getRandomString } from '../../core/random';
import { doNothing } from '../../core/stableDefaults';
import type { Runs } from '../runs';
import { withWebStorage } from './webStorage';

const PREFIX = 'zorvan-run-';
const ID_LENGTH = 12;

function createBrowserRuns(): Runs {
  const id = getRandomString(ID_LENGTH);
  // Held until the page is gone, however that happens. Where locks are refused, each page counts as the only one.
  navigator.locks?.request(PREFIX + id, () => new Promise<void>(() => {})).catch(doNothing);
  return {
    id,
    async fetchLiving() {
      const { held = [] } = (await navigator.locks?.query().catch(doNothing)) ?? {};
      return new Set([id, ...held.map(({ name = '' }) => name.replace(PREFIX, ''))]);
    },
    leaveNote(name, writeNote) {
      const onPageHide = () => {
        const note = writeNote();
        // The database would need longer than a page that is being closed has.
        if (note) withWebStorage('localStorage', (storage) => storage.setItem(`${PREFIX}${id}-${name}`, note));
      };
      window.addEventListener('pagehide', onPageHide);
      return () => window.removeEventListener('pagehide', onPageHide);
    },
    takeNotes(name, living) {
      const notes = new Map<string, string>();
      withWebStorage('localStorage', (storage) => {
        for (const key of Object.keys(storage)) {
          const run = key.slice(PREFIX.length, PREFIX.length + ID_LENGTH);
          if (key !== `${PREFIX}${run}-${name}` || living.has(run)) continue;
          notes.set(run, storage.getItem(key) ?? '');
          storage.removeItem(key);
        }
      });
      return notes;
    },
  };
}

export const browserRuns = createBrowserRuns();
