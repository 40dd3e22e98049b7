import { expect, it, vi } from 'vitest';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { MWErrorType } from '../../../core/errorTypes';
import { PinEntry } from './PinEntry';
import { validatePIN } from './validatePIN';

const type = (entry: PinEntry, digits: string) => {
  for (const digit of digits) entry.type(Number(digit));
};

it.each(['accepted', 'refused'])('sends four digits once, and takes no key until they are %s', async (outcome) => {
  const check = createDelegatedPromise();
  const submit = vi.fn(() => check.promise);
  const entry = new PinEntry(submit);
  entry.deleteLast();
  type(entry, '079');
  entry.deleteLast();
  type(entry, '12');
  expect([entry.isChecking(), submit.mock.calls]).toEqual([true, [['0712']]]);

  entry.deleteLast();
  type(entry, '3');
  expect([entry.getLength(), submit.mock.calls.length]).toEqual([4, 1]);
  if (outcome === 'accepted') check.delegate.resolve();
  else check.delegate.reject(new Error('out of reach'));
  await vi.waitFor(() => expect([entry.getLength(), entry.isChecking()]).toEqual([0, false]));
  type(entry, '1234');
  expect(submit).toHaveBeenCalledTimes(2);
});

it('takes exactly four digits for a PIN', () => {
  validatePIN('0000');
  for (const text of ['', '123', '12345', '12a4', '١٢٣٤', '1234\n']) {
    expect(() => validatePIN(text), text).toThrow(expect.objectContaining({ type: MWErrorType.ProfilePINTooShort }));
  }
});
