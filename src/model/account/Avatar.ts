/** A picture for a profile. */
export interface Avatar {
  readonly id: string;
  readonly url: string;
  readonly isDefault: boolean;
}
