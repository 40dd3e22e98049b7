/** What comes of the money that the provider has taken: most is there at once. */
export type Settlement = 'soon' | 'late' | 'whenTold' | 'fails';

/** One payment, as the provider knows it. */
export class Charge {
  /** Set once the money is taken. */
  settlement?: Settlement;
  isCancelled = false;
  /** By the customer, when the bank asked. A card can be tried again. */
  isRefused = false;
  isConfirmedByBank = false;
  /** The bank's page leads back to the client, which hands on what was said there. No money is taken until then. */
  isTakenWhenReported = false;
  /** By the customer, on that page. */
  isApproved = false;
  /** The client has handed it on, which it can once. */
  isReported = false;
  /** The customer reads it with a phone. */
  isPaidByCode = false;
  /** To which a page that takes the whole window leads back. */
  returnUrl?: string;

  constructor(
    readonly id: string,
    /** Lets the customer's browser pay this one charge. */
    readonly secret: string,
    readonly amount: number,
    readonly currency: string,
    private readonly onTaken: () => void,
  ) {}

  get isOpen(): boolean {
    return !this.settlement && !this.isCancelled;
  }

  take(settlement: Settlement): void {
    if (!this.isOpen) return;
    this.settlement = settlement;
    this.onTaken();
  }

  cancel(): void {
    this.isCancelled = true;
  }
}
