import type { ApplicationState, Lifecycle, ReloadState } from '../lifecycle';
import { withWebStorage } from './webStorage';

const RESTART_NOTE = 'Lifecycle-profileSelected';

/** The note is removed as it is read: a reload by the viewer is a new launch, and must ask for the PIN again. */
function takeReloadState(): ReloadState {
  const note = withWebStorage('sessionStorage', (storage) => {
    const text = storage.getItem(RESTART_NOTE);
    storage.removeItem(RESTART_NOTE);
    return text;
  });
  return { reloaded: note != null, profileSelected: note === 'true' };
}

const getState = (): ApplicationState => (document.hidden ? 'background' : 'active');

export function createBrowserLifecycle(): Lifecycle {
  const reloadState = takeReloadState();
  return {
    getState,
    onStateChange(listener) {
      const onChange = () => listener(getState());
      document.addEventListener('visibilitychange', onChange);
      return () => document.removeEventListener('visibilitychange', onChange);
    },
    restart({ profileSelected }) {
      withWebStorage('sessionStorage', (storage) => storage.setItem(RESTART_NOTE, String(profileSelected)));
      location.reload();
      // The old page lives on until the new one arrives, and its caller must not go on meanwhile.
      return new Promise(() => {});
    },
    getReloadState: async () => reloadState,
  };
}
