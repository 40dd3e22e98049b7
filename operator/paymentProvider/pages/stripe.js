// What the published loader of @stripe/stripe-js finds in `window.Stripe`: the documented calls for a card, as the
// client uses them.
import { CardElement, listen, showFrame } from './cardElement.js';

/** The bank's own page, above everything, until the customer has decided. */
function askBank(clientSecret) {
  return new Promise((resolve) => {
    const style = 'position:fixed;top:0;left:0;width:100%;height:100%;z-index:2147483647';
    const frame = showFrame(document.body, `bank.html?${new URLSearchParams({ clientSecret })}`, style);
    frame.title = 'Bank';
    const stop = listen(frame, (answer) => {
      stop();
      frame.remove();
      resolve(answer);
    });
  });
}

window.Stripe = () => ({
  elements: () => ({ create: (_type, options) => new CardElement(options) }),
  async confirmCardPayment(clientSecret, data) {
    // The provider has the card already, and only the bank is missing.
    if (!data) return askBank(clientSecret);
    const answer = await data.payment_method.card.send('stripe/confirm', { clientSecret });
    return answer.paymentIntent?.status === 'requires_action' ? askBank(clientSecret) : answer;
  },
});
