export class CustomerIdentity {
  constructor(readonly id: string) {}

  /** As back-office queries name it. */
  get(): { readonly CustomerId: string } {
    return { CustomerId: this.id };
  }
}
