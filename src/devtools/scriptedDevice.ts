import { MemoryStorage } from '../platform/fake/MemoryStorage';
import { ScriptedApplicationStore } from '../platform/fake/ScriptedApplicationStore';
import { addScriptedDownloads } from '../platform/fake/ScriptedDownloads';
import { isChromecast } from '../platform/flags';
import type { PlatformServices } from '../platform/platformServices';
import { WindowCast } from './receiver/WindowCast';

/** A browser has no receivers, no downloads and no application store. A developer's build has what stands in for them. */
export function addScriptedDevice(browser: PlatformServices): PlatformServices {
  const { VITE_CAST_RECEIVER, VITE_SCRIPTED_DOWNLOADS, VITE_SCRIPTED_STORE } = import.meta.env;
  if (isChromecast) return toReceiver(browser);
  const platform = {
    ...browser,
    ...(VITE_CAST_RECEIVER && { cast: new WindowCast() }),
    ...(VITE_SCRIPTED_STORE && { applicationStore: new ScriptedApplicationStore(VITE_SCRIPTED_STORE) }),
  };
  return VITE_SCRIPTED_DOWNLOADS ? addScriptedDownloads(platform, VITE_SCRIPTED_DOWNLOADS) : platform;
}

/** It shares a browser with its sender, and nothing else: not what is stored there, nor who is signed in. */
function toReceiver({ lifecycle, ...browser }: PlatformServices): PlatformServices {
  return { ...browser, storage: new MemoryStorage(), lifecycle: { ...lifecycle, playsInBackground: true } };
}
