import type { FeatureSelection } from '../../app/config/layers';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { asyncStorage } from '../../platform/asyncStorage';
import { environment } from '../../platform/environment';
import { KnownVarsValues } from '../../platform/KnownVarsValues';
import { AsyncStorageKey } from '../../platform/storageKeys';

const TAG = 'BackOffice';

export async function getBackOffice(selection: FeatureSelection): Promise<string | null> {
  const { selectableBackOffices, defaultBO } = mw.configuration;
  const ifSelectable = (wanted?: string) => selectableBackOffices.find(({ code }) => code === wanted)?.code;
  const saved = selectableBackOffices.length > 0 ? await getSavedBackOffice() : undefined;
  return (
    ifSelectable(saved) || selection.BackOffice || ifSelectable(defaultBO) || selectableBackOffices[0]?.code || null
  );
}

export async function getSavedBackOffice(): Promise<string> {
  return (
    environment.get(KnownVarsValues.BOCode) ?? (await asyncStorage.getSecureItem(AsyncStorageKey.BackOfficeCode)) ?? ''
  );
}

/** Never rejects: a device that can't store the choice can still use the back office. */
export function saveBackOffice(code: string): Promise<void> {
  return asyncStorage
    .setSecureItem(AsyncStorageKey.BackOfficeCode, code)
    .catch((error) => Log.error(TAG, 'saveBackOffice failed', error));
}

/** Never rejects. */
export function clearBackOffice(): Promise<void> {
  Log.debug(TAG, 'clearBackOffice');
  return asyncStorage
    .removeSecureItem(AsyncStorageKey.BackOfficeCode)
    .catch((error) => Log.error(TAG, 'clearBackOffice failed', error));
}
