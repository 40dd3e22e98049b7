// What the published loader of @yuno-payments/sdk-web finds in `window.Yuno`: the documented calls for a card, a code
// and a slip, as the client uses them.
import { CardElement } from './cardElement.js';

const NAMES = { CARD: 'Card', PIX: 'Pix', BOLETO: 'Boleto' };
const ASK_EVERY_MS = 500;

class Checkout {
  async startCheckout(config) {
    this.config = config;
  }

  /** Nothing is chosen yet. */
  async mountCheckout() {
    this.mountCard();
    this.showCard(false);
    for (const type of this.config.showOnlyThesePaymentMethods.toReversed()) {
      const label = document.createElement('label');
      const radio = Object.assign(document.createElement('input'), { type: 'radio', name: 'means', value: type });
      radio.addEventListener('change', () => this.choose(type));
      label.style.color = 'black';
      label.append(radio, NAMES[type]);
      this.place.prepend(label);
    }
  }

  async mountCheckoutLite({ paymentMethodType }) {
    this.mountCard();
    this.choose(paymentMethodType);
  }

  mountCard() {
    const { elementSelector, onRendered } = this.config;
    this.place = document.querySelector(elementSelector);
    this.card?.destroy();
    this.card = new CardElement();
    this.card.on('ready', () => onRendered?.());
    this.card.on('change', ({ complete }) => {
      this.isComplete = complete;
    });
    this.card.mount(this.place);
  }

  showCard(isShown) {
    this.card.frame.style.display = isShown ? 'block' : 'none';
  }

  choose(type) {
    this.type = type;
    this.showCard(type === 'CARD');
    this.config.yunoPaymentMethodSelected?.({ type, name: NAMES[type] });
  }

  /** The form itself shows what is missing. */
  async startPayment() {
    const { type } = this;
    if (type === 'CARD' && !this.isComplete) return this.card.focus();
    const { checkoutSession, yunoCreatePayment, yunoError } = this.config;
    const { error, ...token } = await this.card.send('yuno/token', { checkoutSession, type });
    if (error) yunoError?.(error.code, error);
    else yunoCreatePayment(token.token, token);
  }

  async continuePayment() {
    const { checkoutSession: clientSecret, yunoPaymentResult } = this.config;
    const { status, page, code } = await this.card.send('yuno/next', { clientSecret });
    if (code) this.showCode(code);
    else if (page) location.assign(new URL(page, import.meta.url));
    else yunoPaymentResult?.(status);
    return null;
  }

  /** Until the customer has paid it. */
  showCode(code) {
    if (!this.code) {
      for (const label of this.place.querySelectorAll('label')) label.remove();
      this.code = Object.assign(new Image(200, 200), { alt: 'QR code' });
      this.code.src = new URL(`/checkoutshopper/barcode.png?${new URLSearchParams({ data: code })}`, import.meta.url);
      this.place.append(this.code);
    }
    setTimeout(() => this.place.isConnected && this.continuePayment(), ASK_EVERY_MS);
  }

  async notifyError() {
    this.config.yunoPaymentResult?.('FAIL');
  }
}

window.Yuno = { initialize: async () => new Checkout() };
dispatchEvent(new Event('yuno-sdk-ready'));
