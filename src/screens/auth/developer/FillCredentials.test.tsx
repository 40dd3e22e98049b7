// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { renderWithModals } from '../../../testing/modalStage';
import { act, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { FillCredentials } from './FillCredentials';

it('offers the accounts of the back office that is chosen above it', async () => {
  // Lab is present with an empty list, so its accounts are read without an error and the button
  // goes off for want of accounts.
  const file = { Corandel: { Prod: [{ username: 'dana', password: 'sesame' }], Lab: [] } };
  bindFakePlatform().http.on('developer-accounts.json', jsonResponse(file));
  const bo = serviceWith({});
  // Each call passes the same bo, so a listener that the component put on it still hears the event
  // below.
  const choose = (backOfficeCode: string) =>
    bindServices({ bo, configuration: { zvffProfileName: 'Corandel', backOfficeCode, httpRequestTimeout: 1000 } });
  const isOffered = () => screen.getByTestId('button_fill_credentials').getAttribute('aria-disabled') !== 'true';
  choose('Prod');
  renderWithModals(<FillCredentials onPress={() => {}} />);
  // The list is empty until the file has been read, hence the wait.
  await vi.waitFor(() => expect(isOffered()).toBe(true));

  choose('Lab');
  // The new configuration alone renders nothing; this event makes the component fetch again.
  act(() => bo.notify(BackOfficeEvent.BackOfficeChanged));
  await vi.waitFor(() => expect(isOffered()).toBe(false));
});
