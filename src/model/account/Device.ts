/** A device that is registered to the customer's account. */
export class Device {
  constructor(
    readonly id: string,
    readonly name: string,
    /** Otherwise the operator manages it, and the customer can't remove it. */
    readonly isCustomerManaged = true,
    readonly backOfficeId = id,
    /** The token for push notifications. */
    public externalNotificationSystemDeviceId?: string,
  ) {}
}
