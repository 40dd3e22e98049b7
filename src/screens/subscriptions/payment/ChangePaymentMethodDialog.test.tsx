// @vitest-environment jsdom
import type { ComponentProps } from 'react';
import { expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import type { HeldPlan } from '../../../model/commerce/purchaseStage';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { userSubscriptionOf } from '../../../testing/commerceRecords';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import type { CardList } from '../purchase/CardList';
import { ChangePaymentMethodDialog } from './ChangePaymentMethodDialog';

// Its tiles are only drawn where there is room, and the document of these tests has no layout.
vi.mock('../purchase/CardList', () => ({
  CARD_TILE: {},
  CardList: ({ cards, onSelect }: ComponentProps<typeof CardList>) =>
    cards.map((card) => (
      <button key={card.id} type="button" onClick={() => onSelect(card)}>
        {card.displayData?.lastFourDigits}
      </button>
    )),
}));

function cardOf(id: number): CustomerPaymentMethod {
  const displayData = { brand: 'visa', expiryMonth: 3, expiryYear: 2031, lastFourDigits: `000${id}` };
  return { id, type: PaymentMethodType.Card, paymentSystem: PaymentSystem.Hyp, displayData };
}

it('confirms no card that pays already, which a press on it chooses again', async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  const getCustomerCreditCards = async () => [cardOf(1), cardOf(2)];
  bindServices({ language: {}, payment: { paymentSystem: PaymentSystem.Hyp, getCustomerCreditCards } });
  const paymentInfo = { customerPaymentMethodId: 2 } as never;
  const plan = { userSubscription: userSubscriptionOf({ paymentInfo }) } as HeldPlan;
  await act(async () => void renderWithModals(<ChangePaymentMethodDialog plan={plan} onEnd={() => {}} />));

  const isDisabled = () => screen.getByTestId('button_ok').getAttribute('aria-disabled') === 'true';
  const answers = [isDisabled()];
  for (const digits of ['0001', '0002']) {
    fireEvent.click(screen.getByText(digits));
    answers.push(isDisabled());
  }
  expect(answers).toEqual([true, false, true]);
});
