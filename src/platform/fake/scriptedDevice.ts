import type { PlatformServices } from '../platformServices';
import { ScriptedApplicationStore } from './ScriptedApplicationStore';
import { ScriptedCast } from './ScriptedCast';
import { addScriptedDownloads } from './ScriptedDownloads';

/** A browser has no receivers, no downloads and no application store. A developer's build has some that only pretend. */
export function addScriptedDevice(browser: PlatformServices): PlatformServices {
  const { VITE_SCRIPTED_CAST, VITE_SCRIPTED_DOWNLOADS, VITE_SCRIPTED_STORE } = import.meta.env;
  const platform = {
    ...browser,
    ...(VITE_SCRIPTED_CAST && { cast: new ScriptedCast() }),
    ...(VITE_SCRIPTED_STORE && { applicationStore: new ScriptedApplicationStore(VITE_SCRIPTED_STORE) }),
  };
  return VITE_SCRIPTED_DOWNLOADS ? addScriptedDownloads(platform, VITE_SCRIPTED_DOWNLOADS) : platform;
}
