import type { StripeError as ProviderError, Stripe, StripeCardElement } from '@stripe/stripe-js';
import { loadStripe } from '@stripe/stripe-js/pure';
import { mw } from '../../../core/mw';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { StripeErrorType } from '../../../model/commerce/gateways/stripeTypes';
import type { PaymentAction } from '../../../model/commerce/subscriptionPayments';

/** Those of ours that the provider speaks. */
const LANGUAGES = ['de', 'el', 'en', 'es', 'fr', 'he', 'it', 'nl', 'pt', 'ru'] as const;

interface CardLook {
  readonly color: string;
  readonly placeholder: string;
  readonly invalid: string;
  readonly fontSize: string;
  readonly fontFamily: string;
  readonly language: string;
}

export interface CardChange {
  readonly isComplete: boolean;
  readonly isEmpty: boolean;
  readonly error?: StripeError;
}

interface CardListener {
  onReady(): void;
  onChange(change: CardChange): void;
  /** By the Escape key. */
  onEscape(): void;
}

/** The provider's field for a card, within a frame that it owns. */
export class StripeCard {
  private isDestroyed = false;

  private constructor(
    private readonly stripe: Stripe,
    private readonly element: StripeCardElement,
  ) {}

  /** Fetches the provider's own script at the first use. */
  static async open(publicKey: string, look: CardLook, listener: CardListener): Promise<StripeCard> {
    const stripe = await openStripe(publicKey);
    const { color, placeholder, invalid, fontSize, fontFamily, language } = look;
    const locale = LANGUAGES.find((known) => known === language) ?? 'auto';
    const element = stripe.elements({ locale }).create('card', {
      hidePostalCode: mw.configuration.stripePostalCodeHidden,
      style: {
        base: { color, iconColor: color, fontSize, fontFamily, '::placeholder': { color: placeholder } },
        invalid: { color: invalid, iconColor: invalid },
      },
    });
    element.on('ready', () => listener.onReady());
    element.on('change', ({ complete, empty: isEmpty, error }) =>
      listener.onChange({ isComplete: complete && !error, isEmpty, error: error && toStripeError(error) }),
    );
    element.on('escape', () => listener.onEscape());
    return new StripeCard(stripe, element);
  }

  mount(place: HTMLElement): void {
    this.element.mount(place);
  }

  focus(): void {
    this.element.focus();
  }

  blur(): void {
    this.element.blur();
  }

  clear(): void {
    if (!this.isDestroyed) this.element.clear();
  }

  /** A payment may outlast its form, and the provider's field fails once it is gone. */
  setDisabled(disabled: boolean): void {
    if (!this.isDestroyed) this.element.update({ disabled });
  }

  /** Resolves when the provider has the money. Rejects with a `StripeError` when it says that it hasn't. */
  async pay(clientSecret: string): Promise<void> {
    const { error } = await this.stripe.confirmCardPayment(clientSecret, { payment_method: { card: this.element } });
    if (error) throw toStripeError(error);
  }

  destroy(): void {
    this.isDestroyed = true;
    this.element.destroy();
  }
}

/** For a stored card, of which the bank wants to know that the viewer pays with it. */
export async function confirmStripePayment({ clientSecret }: PaymentAction): Promise<void> {
  const stripe = await openStripe(await mw.payment.getStripePublicKey());
  const { error } = await stripe.confirmCardPayment(clientSecret);
  if (error) throw toStripeError(error);
}

async function openStripe(publicKey: string): Promise<Stripe> {
  const stripe = await loadStripe(publicKey).catch((error: unknown) => {
    throw new StripeError(String(error), undefined, StripeErrorType.ApiConnectionError);
  });
  if (!stripe) throw new StripeError('There is no page', undefined, StripeErrorType.ApiError);
  return stripe;
}

function toStripeError({ message = '', code, type, decline_code }: Partial<ProviderError>): StripeError {
  return new StripeError(message, code, type ?? StripeErrorType.ApiError, decline_code);
}
