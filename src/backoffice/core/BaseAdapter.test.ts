import { expect, it } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { BaseAdapter } from './BaseAdapter';

class TokenOnlyAdapter extends BaseAdapter {
  override async getToken() {
    return 'token';
  }
}

it('refuses what an adapter does not offer, each in the way in which its caller expects a failure', async () => {
  // As its factory answers it.
  const adapter = await Promise.resolve(new TokenOnlyAdapter());
  const refusal = (operation: string) =>
    expect.objectContaining({ type: MWErrorType.NotSupported, message: `${operation} is not supported` });

  expect(await adapter.getToken()).toBe('token');
  await expect(adapter.getNPVRQuota()).rejects.toEqual(refusal('getNPVRQuota'));
  await expect(adapter.getOnNow(5).next()).rejects.toEqual(refusal('getOnNow'));
  expect(() => adapter.search({ phrase: '', sources: [] })).toThrow(refusal('search'));
  expect(adapter.isSeenFilterAvailable()).toBe(false);
  expect(adapter.yunoPaymentService).toBeUndefined();
});
