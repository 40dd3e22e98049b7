import { expect, it, vi } from 'vitest';

it('counts as the only page where locks are refused', async () => {
  const refuse = () => Promise.reject(new DOMException('Access is denied', 'SecurityError'));
  vi.stubGlobal('navigator', { locks: { request: refuse, query: refuse } });
  const { browserRuns } = await import('./browserRuns');
  expect(await browserRuns.fetchLiving()).toEqual(new Set([browserRuns.id]));
});
