// What @adyen/adyen-web finds in `window.paypal`: a button, whose window asks as a bank does. The order is its address.
// Each form runs it anew in the same page, where no name may be given twice.
{
  const WINDOW = 'popup,width=420,height=480';
  const LOOK_EVERY_MS = 200;

  class Button {
    constructor(asked) {
      this.asked = asked;
    }

    isEligible() {
      return this.asked.fundingSource === 'paypal';
    }

    render(place) {
      const button = Object.assign(document.createElement('button'), { type: 'button', textContent: 'PayPal' });
      button.style.cssText =
        'width:100%;height:48px;border:0;border-radius:4px;background:#ffc439;font:bold 20px arial';
      button.addEventListener('click', () => this.press());
      place.append(button);
    }

    async press() {
      const { onClick, createOrder, createBillingAgreement = createOrder, onError, onCancel } = this.asked;
      let isRejected = false;
      const reject = () => {
        isRejected = true;
      };
      onClick?.({}, { reject });
      if (isRejected) return;
      const page = open('about:blank', '_blank', WINDOW);
      try {
        const order = await createBillingAgreement();
        page.location = order;
        this.wait(page, order);
      } catch (error) {
        page.close();
        onError(error);
        onCancel();
      }
    }

    /** For the answer, or until the customer closes the window. */
    wait(page, orderID) {
      const end = (tell) => {
        removeEventListener('message', hear);
        clearInterval(timer);
        page.close();
        tell();
      };
      const hear = ({ source, data }) => {
        if (source === page) end(() => (data.error ? this.asked.onCancel() : this.asked.onApprove({ orderID }, {})));
      };
      const timer = setInterval(() => page.closed && end(this.asked.onCancel), LOOK_EVERY_MS);
      addEventListener('message', hear);
    }
  }

  window.paypal = {
    FUNDING: { PAYPAL: 'paypal', CREDIT: 'credit', PAYLATER: 'paylater', VENMO: 'venmo' },
    Buttons: (asked) => new Button(asked),
  };
}
