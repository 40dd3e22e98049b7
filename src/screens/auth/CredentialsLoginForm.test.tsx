// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { CredentialsType } from '../../backoffice/core/sso/CredentialsType';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, screen } from '../../testing/render';
import type { AppContextValue } from '../../ui/foundation/AppContext';
import { AppContext, noAppContext } from '../../ui/foundation/AppContext';
import * as lazyPopups from '../../ui/kit/modal/lazyPopups';
import { CredentialsLoginForm } from './CredentialsLoginForm';
import { OfflinePopup } from './OfflinePopup';

/**
 * Serves both as the sign-in that an outage has stopped and as the one that the settings propose.
 */
const credentials = { type: CredentialsType.Password, username: 'dana', password: 'secret' } as const;

/**
 * Has to be awaited before anything is drawn, since the components read the configuration and the
 * English texts.
 */
async function prepare() {
  bindFakePlatform();
  bindFakeMiddleware({ configuration: { passwordResetEnabled: false, loginSlug: '' } });
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
}

// The facts of a row are laid over an empty context, and the number says how often login must have
// been called after the popup was confirmed.
it.each<[string, Partial<AppContextValue>, retries: number]>([
  ['repeats what met an outage', { unsentCredentials: credentials }, 1],
  ['has nothing to repeat for a stored sign-in', {}, 0],
])('the popup of an outage %s', async (_, facts, retries) => {
  await prepare();
  // The popup is loaded lazily; loaded beforehand, it can be drawn within the test.
  await lazyPopups.LazyMessagePopup.preload();
  const login = vi.fn(async () => true);
  const authError = new MWError(MWErrorType.SSOUnavailableError);
  renderWithModals(
    <AppContext value={{ ...noAppContext, login, authError, ...facts }}>
      <OfflinePopup />
    </AppContext>,
  );
  // Lets pending promises and effects settle before the button is looked for.
  await act(async () => {});
  // The query gives an empty list where there is no button, so the same loop serves both rows.
  for (const button of screen.queryAllByTestId('button_ok')) fireEvent.click(button);
  // One retry expects [[credentials]], a single call with a single argument; none expects an empty
  // list.
  expect(login.mock.calls).toEqual(Array(retries).fill([credentials]));
});

// The expected pair is the name and the password. In the second row both sources know the name,
// but the password can come only from the unsent credentials. The third makes sure that a proposal
// isn't shown.
it.each<[string, Partial<AppContextValue>, shown: string[]]>([
  [
    'the name that is known',
    { volatileCredentials: { username: 'noa' }, defaultCredentials: credentials },
    ['noa', ''],
  ],
  [
    'what an outage has stopped',
    { volatileCredentials: { username: 'dana' }, unsentCredentials: credentials },
    ['dana', 'secret'],
  ],
  ['nothing that the settings propose', { defaultCredentials: credentials }, ['', '']],
])('begins with %s', async (_, facts, shown) => {
  await prepare();
  renderWithModals(
    <AppContext value={{ ...noAppContext, ...facts }}>
      <CredentialsLoginForm isBusy={false} onSubmit={vi.fn()} onTyped={vi.fn()} transfer={{}} />
    </AppContext>,
  );
  // The empty transfer adds a field for the code, which comes first and is skipped here.
  const [, ...account] = screen.getAllByTestId('text_input') as HTMLInputElement[];
  expect(account.map(({ value }) => value)).toEqual(shown);
});

it('sends what was typed as it is, and in place of nothing what the settings propose, but forgets a refused password', async () => {
  await prepare();
  const onSubmit = vi.fn();
  const form = (error?: MWError) => (
    <AppContext value={{ ...noAppContext, defaultCredentials: credentials }}>
      <CredentialsLoginForm error={error} isBusy={false} onSubmit={onSubmit} onTyped={vi.fn()} transfer={{}} />
    </AppContext>
  );
  const { rerender } = renderWithModals(form());
  const [code, username, password] = screen.getAllByTestId('text_input') as HTMLInputElement[];
  const type = (value: string, field = document.body) => fireEvent.change(field, { target: { value } });
  const press = () => fireEvent.click(screen.getByTestId('button_login'));
  press();
  type('ABCD', code);
  type('noa', username);
  press();
  type(' word', password);
  press();
  const typed = { type: CredentialsType.Password, username: 'noa', userCode: 'ABCD' };
  // The button sends without asking for what is missing: first the proposal with an empty code,
  // then a name without a password. The blank before the last password has to survive.
  expect(onSubmit.mock.calls).toEqual([
    [{ ...credentials, userCode: '' }],
    [{ ...typed, password: '' }],
    [{ ...typed, password: ' word' }],
  ]);

  // Drawing the same tree again keeps the form mounted, so the typed name is still there and the
  // password has been emptied by the error alone.
  rerender(form(new MWError(MWErrorType.SSOUnauthorized)));
  expect([username?.value, password?.value]).toEqual(['noa', '']);
});
