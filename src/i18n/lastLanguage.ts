import { asyncStorage } from '../platform/asyncStorage';

const STORAGE_KEY = 'Customer-uiLanguage';

/** "" when none is stored. */
export async function loadLastLanguage(): Promise<string> {
  return (await asyncStorage.getPersistentItem(STORAGE_KEY)) ?? '';
}

export function saveLastLanguage(language: string): Promise<void> {
  return asyncStorage.setPersistentItem(STORAGE_KEY, language);
}
