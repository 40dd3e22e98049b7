import { expect, it } from 'vitest';
import { getFrameButtons, PaymentFormState } from './PaymentForm';

const { Idle, Loading, Authentication, CancellableAuthentication, Success } = PaymentFormState;

it.each([
  { state: Idle, canConfirm: true, canCancel: true },
  { state: Idle, isReady: false, canConfirm: false, canCancel: true },
  { state: Idle, isValid: false, canConfirm: false, canCancel: true },
  { state: Loading, canConfirm: false, canCancel: false },
  { state: Authentication, canConfirm: false, canCancel: false },
  { state: CancellableAuthentication, hasConfirm: false, canConfirm: false, canCancel: true },
  { state: Success, canConfirm: false, canCancel: false },
])('offers beside a form what is possible: $state, $isReady, $isValid', (row) => {
  const { state, isReady = true, isValid = true, hasConfirm = true, canConfirm, canCancel } = row;
  expect(getFrameButtons({ state, isReady, isValid })).toEqual({ hasConfirm, canConfirm, canCancel });
});
