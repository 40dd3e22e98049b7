// What the published loader of @yuno-payments/sdk-web finds in `window.Yuno`: the documented calls for a card, as the
// client uses them.
import { CardElement } from './cardElement.js';

class Checkout {
  async startCheckout(config) {
    this.config = config;
  }

  async mountCheckout() {
    const { elementSelector, onRendered, yunoPaymentMethodSelected } = this.config;
    this.card?.destroy();
    this.card = new CardElement();
    this.card.on('ready', () => onRendered?.());
    this.card.on('change', ({ complete }) => {
      this.isComplete = complete;
    });
    this.card.mount(elementSelector);
    yunoPaymentMethodSelected?.({ type: 'CARD', name: 'Card' });
  }

  mountCheckoutLite() {
    return this.mountCheckout();
  }

  /** The form itself shows what is missing. */
  async startPayment() {
    if (!this.isComplete) return this.card.focus();
    const { checkoutSession, yunoCreatePayment, yunoError } = this.config;
    const { error, ...token } = await this.card.send('yuno/token', { checkoutSession });
    if (error) yunoError?.(error.code, error);
    else yunoCreatePayment(token.token, token);
  }

  async continuePayment() {
    const { checkoutSession: clientSecret, yunoPaymentResult } = this.config;
    const { status, page } = await this.card.send('yuno/next', { clientSecret });
    if (page) location.assign(new URL(page, import.meta.url));
    else yunoPaymentResult?.(status);
    return null;
  }

  async notifyError() {
    this.config.yunoPaymentResult?.('FAIL');
  }
}

window.Yuno = { initialize: async () => new Checkout() };
dispatchEvent(new Event('yuno-sdk-ready'));
