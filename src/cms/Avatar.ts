/** A profile picture that the operator offers. */
export interface Avatar {
  readonly id: string;
  readonly url: string;
  readonly isDefault: boolean;
}
