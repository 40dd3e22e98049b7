import { expect, it, onTestFinished, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../operator/accounts';
import { signedInAtXmlOperator } from '../../../operator/testing/adapterAtOperator';
import { HOUR_MS } from '../../core/time';

it('reads once what the back office offers when that no longer holds, however many rows have asked', async () => {
  const { adapter, control } = await signedInAtXmlOperator(DEMO_ACCOUNTS.demo);
  await control.withdrawCapabilities('Title.Ratings');
  vi.setSystemTime(Date.now() + 2 * HOUR_MS);
  onTestFinished(() => void vi.useRealTimers());
  const before = (await control.fetchRequests({ service: 'quorin', endpoint: 'Resources' })).length;

  const rows = ['new-films', 'film-of-the-week', 'series'].map((value) => ({ value, isPersonal: false }));
  const contents = await Promise.all(
    rows.map((row) =>
      adapter.getContent([{ ...row, isSpecial: false, cacheTimeInMinutes: 0 }], { pageSize: 5 }).next(),
    ),
  );
  expect(contents.filter(({ value }) => value.length === 0)).toEqual([]);
  const after = (await control.fetchRequests({ service: 'quorin', endpoint: 'Resources' })).length;
  expect(after - before).toBe(1);
});
