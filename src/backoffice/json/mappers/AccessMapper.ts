import { dateOf, fieldsOf } from '../../../core/lenient';
import { EntitlementState } from '../../../model/media/mediaTypes';
import { Vrx8AccessStatus } from '../protocol/vocabulary';

/** The right of the account to one asset. */
export interface AssetAccess {
  /** Absent when the back office names none that the client knows. */
  readonly status?: Vrx8AccessStatus;
  /** Absent for a right that doesn't end. */
  readonly availableTo?: Date;
  readonly downloadable?: boolean;
}

export function assetAccessFromJson(json: unknown): AssetAccess {
  const { status, availableTo, downloadable } = fieldsOf(json);
  return {
    status: Object.values(Vrx8AccessStatus).find((known) => known === status),
    availableTo: dateOf(availableTo),
    downloadable: downloadable === true,
  };
}

const ENTITLEMENT_STATES: Readonly<Record<Vrx8AccessStatus, EntitlementState>> = {
  [Vrx8AccessStatus.Unavailable]: EntitlementState.NotEntitled,
  [Vrx8AccessStatus.Purchasing]: EntitlementState.EntitlementInProgress,
  [Vrx8AccessStatus.Available]: EntitlementState.Entitled,
};

export function assetAccessStatusToEntitlementState(
  status: Vrx8AccessStatus | undefined,
): EntitlementState | undefined {
  return status && ENTITLEMENT_STATES[status];
}
