/*
 * Keeps the viewer's agreement in secure storage and tells listeners whether it still has to be
 * asked for. A check reads the stored value and a confirmation writes it; both end in a
 * notification, so listeners must be registered beforehand.
 */
import { EventEmitter } from '../core/EventEmitter';
import { Log } from '../core/log';
import { asyncStorage } from '../platform/asyncStorage';
import { isWebOS } from '../platform/flags';
import type { StoredItem } from '../platform/storage';
import { AsyncStorageKey } from '../platform/storageKeys';
import type { UserAgreementEvents } from './userAgreementEvents';
import { UserAgreementEvent } from './userAgreementEvents';

/** On webOS the viewer must agree, once for the device, that its unique identifier may be used. */
export class UserAgreement extends EventEmitter<UserAgreementEvents> {
  async checkUidUsageAgreement(): Promise<void> {
    // Elsewhere than on webOS the storage isn't even read, and the check reports the agreement as
    // confirmed.
    const isRequired = isWebOS && !(await this.getSavedUidUsageAgreement());
    this.notify(
      isRequired ? UserAgreementEvent.UidUsageAgreementRequired : UserAgreementEvent.UidUsageAgreementConfirmed,
    );
  }

  async confirmUidUsageAgreement(): Promise<void> {
    // A failed write is logged and swallowed, so the viewer can go on. As nothing was stored, a
    // later check on webOS finds no agreement.
    await this.saveUidUsageAgreement().catch((error) => Log.warn('UserAgreement', 'It will be asked again', error));
    this.notify(UserAgreementEvent.UidUsageAgreementConfirmed);
  }

  async getCrossLoginData(): Promise<StoredItem[]> {
    const value = await this.getSavedUidUsageAgreement();
    // Without a stored agreement the list is empty, so no blank value is handed on.
    return value ? [{ key: AsyncStorageKey.UidUsageAgreement, value }] : [];
  }

  uninitialize(): void {
    this.clear();
  }

  private getSavedUidUsageAgreement() {
    return asyncStorage.getSecureItem(AsyncStorageKey.UidUsageAgreement);
  }

  private saveUidUsageAgreement(): Promise<void> {
    return asyncStorage.setSecureItem(AsyncStorageKey.UidUsageAgreement, 'true');
  }
}
