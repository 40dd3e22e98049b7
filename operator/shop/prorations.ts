/*
 * Works out what a customer owes or gets back when one plan replaces another mid-period, and puts
 * claims into tokens that last ten minutes. The unused share of the running period sets the credit
 * for the old plan and, where both periods are equally long, the charge for the new one. Reading a
 * token back turns a missing or past expiry into a refusal with its own error code.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { SubscriptionChangeErrors } from '../../src/backoffice/json/protocol/errorCodes';
import { createUnsignedJWT, getPayloadFromJWTToken } from '../../src/core/jwt';
import { MINUTE_MS } from '../catalogue/time';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import type { HeldSubscription, Period } from './HeldSubscription';
import { periodMsOf } from './plans';
import type { PlanProduct } from './products';

const GOOD_FOR_MS = 10 * MINUTE_MS;

/** What is due for a plan that takes over now. Below nothing: it is given back. */
export function prorate(
  held: HeldSubscription,
  next: PlanProduct,
  price: number,
  nowMs: number,
): { readonly amount: number; readonly target: Period } {
  const period = held.getPeriod(nowMs);
  const lengthMs = periodMsOf(next);
  const credit = getValueLeft(held, nowMs);
  // A period of another length starts afresh at the full price: with 5 left of the old plan, a
  // price of 100 comes to 95. An equal one keeps its dates: halfway through, a price of 20 comes
  // to 10 - 5 = 5.
  if (lengthMs !== period.endMs - period.startMs) {
    return { amount: toCents(price - credit), target: { startMs: nowMs, endMs: nowMs + lengthMs } };
  }
  return { amount: toCents(price * getShareLeft(period, nowMs) - credit), target: period };
}

/** Of what was paid for the period that runs. */
export function getValueLeft(held: HeldSubscription, nowMs: number): number {
  const period = held.getPeriod(nowMs);
  // A voucher price of 0 counts as the sum paid, so a free period leaves no credit.
  const paid = held.findVoucher(period.startMs)?.discountedPrice ?? held.getOrder(nowMs).fields.amount;
  return toCents(paid * getShareLeft(period, nowMs));
}

/** Clients read what such a token says, and verify no signature. */
export function tokenOf(claims: object, nowMs: number): string {
  return createUnsignedJWT({ ...claims, expiryDate: new Date(nowMs + GOOD_FOR_MS).toISOString() });
}

export function readToken(token: unknown, nowMs: number): JsonRecord {
  const claims = getPayloadFromJWTToken(`${token}`);
  if (!claims.expiryDate) throw refusedChange(SubscriptionChangeErrors.GeneralBadRequestError);
  if (Date.parse(`${claims.expiryDate}`) <= nowMs) throw refusedChange(SubscriptionChangeErrors.TimeoutError);
  return claims;
}

export function refusedChange(reason: SubscriptionChangeErrors): Refusal {
  return new Refusal(HttpStatus.BadRequest, 'The subscription can’t be changed like that', reason);
}

function getShareLeft({ startMs, endMs }: Period, nowMs: number): number {
  return (endMs - nowMs) / (endMs - startMs);
}

/**
 * Halves go up, also below nothing: 0.125 becomes 0.13, and -0.125 becomes -0.12.
 */
function toCents(amount: number): number {
  return Math.round(amount * 100) / 100;
}
