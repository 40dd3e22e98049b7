import { EventEmitter } from '../../../core/EventEmitter';
import type { PinRequest } from './pinRequest';
import { UnlockModalRejection, UnlockModalRejectionReason } from './UnlockModalRejection';

interface OpenRequest {
  readonly id: number;
  readonly request: PinRequest;
  readonly resolve: (pin: string) => void;
  readonly reject: (rejection: UnlockModalRejection) => void;
}

/** The requests for a PIN of one screen, of which one is open at a time. */
export class UnlockRequests extends EventEmitter<{ change: [] }> {
  private open: OpenRequest | undefined;
  private count = 0;

  readonly getOpen = (): OpenRequest | undefined => this.open;

  readonly subscribe = (listener: () => void) => this.on('change', listener);

  /** Without a request there is nobody to ask. */
  ask(request: PinRequest | undefined): Promise<string> {
    this.reject(UnlockModalRejectionReason.Cancel);
    if (!request) return Promise.reject(new UnlockModalRejection(UnlockModalRejectionReason.Error));
    return new Promise((resolve, reject) => this.replace({ id: ++this.count, request, resolve, reject }));
  }

  readonly resolve = (pin: string): void => {
    this.replace(undefined)?.resolve(pin);
  };

  reject(reason: UnlockModalRejectionReason): void {
    this.replace(undefined)?.reject(new UnlockModalRejection(reason));
  }

  private replace(next: OpenRequest | undefined): OpenRequest | undefined {
    const former = this.open;
    this.open = next;
    if (former !== next) this.notify('change');
    return former;
  }
}
