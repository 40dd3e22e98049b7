import { EventEmitter } from '../core/EventEmitter';
import { asyncStorage } from '../platform/asyncStorage';
import { isWebOS } from '../platform/flags';
import type { StoredItem } from '../platform/storage';
import type { UserAgreementEvents } from './userAgreementEvents';
import { UserAgreementEvent } from './userAgreementEvents';

const STORAGE_KEY = 'UserAgreement-uid';

/** On webOS the viewer must agree, once for the device, that its unique identifier may be used. */
export class UserAgreement extends EventEmitter<UserAgreementEvents> {
  async checkUidUsageAgreement(): Promise<void> {
    const isRequired = isWebOS && !(await asyncStorage.getSecureItem(STORAGE_KEY));
    this.notify(
      isRequired ? UserAgreementEvent.UidUsageAgreementRequired : UserAgreementEvent.UidUsageAgreementConfirmed,
    );
  }

  async confirmUidUsageAgreement(): Promise<void> {
    await asyncStorage.setSecureItem(STORAGE_KEY, 'true');
    this.notify(UserAgreementEvent.UidUsageAgreementConfirmed);
  }

  async getCrossLoginData(): Promise<StoredItem[]> {
    const value = await asyncStorage.getSecureItem(STORAGE_KEY);
    return value ? [{ key: STORAGE_KEY, value }] : [];
  }
}
