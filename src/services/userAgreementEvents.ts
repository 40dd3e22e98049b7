export enum UserAgreementEvent {
  UidUsageAgreementRequired = 'uidUsageAgreementRequired',
  UidUsageAgreementConfirmed = 'uidUsageAgreementConfirmed',
}

export interface UserAgreementEvents {
  [UserAgreementEvent.UidUsageAgreementRequired]: [];
  [UserAgreementEvent.UidUsageAgreementConfirmed]: [];
}
