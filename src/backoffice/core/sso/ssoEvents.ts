export enum SSOEvent {
  SSOTokenRenewed = 'SSOTokenRenewed',
  SSOUserActionNeeded = 'SSOUserActionNeeded',
  SSOQrCodeExpired = 'SSOQrCodeExpired',
}

export enum CustomSSOActionType {
  SingleChoice = 0,
  MultiChoice = 1,
  InputValue = 2,
}

/** Beside the value to send back, a choice carries whatever the provider wants shown. */
export interface SSOUserActionChoice {
  readonly alias: string;
  readonly [displayField: string]: unknown;
}

/** A question of the provider. The sign-in waits until one of the two functions is called. */
export interface SSOUserActionPayload {
  readonly id: string;
  readonly type?: CustomSSOActionType;
  /** A translation key. */
  readonly message: string;
  readonly choices: readonly SSOUserActionChoice[];
  readonly onUserResponse: (answer: { readonly selectedChoices: readonly string[] }) => void;
  readonly onUserCancel: () => void;
}

export interface SSOEvents {
  [SSOEvent.SSOTokenRenewed]: [renewal: { readonly forced: boolean }];
  [SSOEvent.SSOUserActionNeeded]: [step: SSOUserActionPayload];
  [SSOEvent.SSOQrCodeExpired]: [];
}
