import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { PIN_LENGTH } from './validatePIN';

/** A promise keeps the entry busy until it settles. */
export type SubmitPin = (pin: string) => Promise<void> | undefined;

/** The digits as they are typed. The last one submits them, and nothing counts until that is answered. */
export class PinEntry extends EventEmitter<{ change: [] }> {
  private digits = '';
  private isBusy = false;

  constructor(private readonly submit: SubmitPin) {
    super();
  }

  /** The digits themselves are nobody's business. */
  readonly getLength = (): number => this.digits.length;

  readonly isChecking = (): boolean => this.isBusy;

  readonly subscribe = (listener: () => void) => this.on('change', listener);

  readonly type = (digit: number): void => {
    if (this.digits.length === PIN_LENGTH) return;
    this.setDigits(this.digits + digit);
    if (this.digits.length === PIN_LENGTH) void this.check();
  };

  readonly deleteLast = (): void => {
    if (!this.isBusy) this.setDigits(this.digits.slice(0, -1));
  };

  private async check(): Promise<void> {
    try {
      const answer = this.submit(this.digits);
      this.isBusy = answer !== undefined;
      this.notify('change');
      await answer;
    } catch (error) {
      Log.warn('PinEntry', 'A check failed', error);
    }
    this.isBusy = false;
    this.setDigits('');
  }

  private setDigits(digits: string): void {
    this.digits = digits;
    this.notify('change');
  }
}
