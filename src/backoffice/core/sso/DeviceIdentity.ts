export class DeviceIdentity {
  constructor(readonly id: string) {}

  /** As back-office queries name it. */
  get(): { readonly CpeId: string } {
    return { CpeId: this.id };
  }
}
