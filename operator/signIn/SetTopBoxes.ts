import type { Account } from '../accounts';
import { DEMO_ACCOUNTS } from '../accounts';

const ACCOUNT_OF_BOX = new Map<string, Account>([
  ['STB-1001', DEMO_ACCOUNTS.demo],
  ['STB-1002', DEMO_ACCOUNTS.noa],
]);

/** The boxes that the operator has handed out, which sign in by their serial numbers. */
export class SetTopBoxes {
  private readonly markedForReset = new Set<string>();

  /** Whose box it is. Signing in afresh is all that a reset asks for. */
  activate(serialNumber: string): Account | undefined {
    this.markedForReset.delete(serialNumber);
    return this.findOwner(serialNumber);
  }

  findOwner(serialNumber: string): Account | undefined {
    return ACCOUNT_OF_BOX.get(serialNumber);
  }

  mayRenew(serialNumber: string): boolean {
    return ACCOUNT_OF_BOX.has(serialNumber) && !this.isMarkedForReset(serialNumber);
  }

  markForReset(serialNumber: string): void {
    this.markedForReset.add(serialNumber);
  }

  isMarkedForReset(serialNumber: string): boolean {
    return this.markedForReset.has(serialNumber);
  }
}
