import type { Settlement } from './Charge';

/** In the words of the provider whose form it is typed into. */
export interface CardRefusal {
  readonly code: string;
  readonly declineCode?: string;
  readonly message: string;
}

export type CardOutcome =
  | { readonly settlement: Settlement; readonly isConfirmedByBank?: boolean }
  | { readonly refusal: CardRefusal }
  | 'silence';

const declined = (declineCode: string, message: string, code = 'card_declined') => ({
  refusal: { code, declineCode, message },
});

const OUTCOMES: ReadonlyMap<string, CardOutcome> = new Map<string, CardOutcome>([
  ['4242424242424242', { settlement: 'soon' }],
  ['4000002500003155', { settlement: 'soon', isConfirmedByBank: true }],
  ['6771798021000008', { settlement: 'soon', isConfirmedByBank: true }],
  ['4000000000000101', { settlement: 'late' }],
  ['4000000000000200', { settlement: 'whenTold' }],
  ['4000000000000309', { settlement: 'fails' }],
  ['4000000000000408', 'silence'],
  ['4000000000000507', { settlement: 'soon' }],
  ['4000000000000002', declined('generic_decline', 'Your card was declined.')],
  ['4000000000009995', declined('insufficient_funds', 'Your card has insufficient funds.')],
  ['4000000000000069', declined('expired_card', 'Your card has expired.', 'expired_card')],
  ['4000000000000127', declined('incorrect_cvc', 'Your card’s security code is incorrect.', 'incorrect_cvc')],
  [
    '4000000000000119',
    declined('processing_error', 'An error occurred. Try again in a little bit.', 'processing_error'),
  ],
]);

export function brandOf(cardNumber: string): 'maestro' | 'visa' | 'mc' {
  if (cardNumber.startsWith('67')) return 'maestro';
  return cardNumber.startsWith('4') ? 'visa' : 'mc';
}

/** Nobody's real card may end up in a demonstration, so every other number is refused. */
export function outcomeOfCard(number: string): CardOutcome {
  return OUTCOMES.get(number) ?? declined('test_mode_live_card', 'Only the operator’s test cards are accepted.');
}
