// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { fireEvent, screen } from '../../testing/render';
import { AppContext, noAppContext } from '../../ui/foundation/AppContext';
import { CredentialsLoginForm } from './CredentialsLoginForm';

it('offers to repeat a sign-in that met an outage only while it knows the password', async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  const login = vi.fn(async () => true);
  const authError = new MWError(MWErrorType.SSOUnavailableError);
  renderWithModals(
    <AppContext value={{ ...noAppContext, login, authError, volatileCredentials: { username: 'dana' } }}>
      <CredentialsLoginForm />
    </AppContext>,
  );
  expect(screen.queryByTestId('button_ok')).toBeNull();
  expect(screen.getByTestId('button_cancel').textContent).toBe('OK');

  const [, password = document.body] = screen.getAllByTestId('text_input');
  fireEvent.change(password, { target: { value: 'secret' } });
  fireEvent.click(screen.getByTestId('button_ok'));
  expect(login).toHaveBeenCalledWith(expect.objectContaining({ username: 'dana', password: 'secret' }));
});
