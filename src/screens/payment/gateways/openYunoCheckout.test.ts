// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindServices } from '../../../testing/serviceStage';
import { openYunoCheckout } from './openYunoCheckout';

it('loads the script of the provider again after it has failed', async () => {
  bindFakeAdapterContext();
  bindServices({ language: {}, payment: { getYunoConfiguration: async () => ({ publicApiKey: 'key' }) } });
  const listener = { onChosen: vi.fn(), onEntered: vi.fn(), onSuccess: vi.fn(), onFailure: vi.fn() };
  const open = () => openYunoCheckout('#place', {}, listener);
  const findScript = () => vi.waitUntil(() => document.getElementById('yuno-script'));

  const first = open();
  (await findScript()).dispatchEvent(new Event('error'));
  await expect(first).rejects.toMatchObject({ type: MWErrorType.NetworkRequestFailed });

  const second = open();
  await findScript();
  const form = { startCheckout: vi.fn(), mountCheckout: vi.fn() };
  Object.assign(window, { Yuno: { initialize: async () => form } });
  window.dispatchEvent(new Event('yuno-sdk-ready'));
  await second;
  expect(form.mountCheckout).toHaveBeenCalledOnce();
});
