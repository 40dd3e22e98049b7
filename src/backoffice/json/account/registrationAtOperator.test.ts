import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { adapterAtOperator, signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import type { OperatorControl } from '../../../../operator/trouble/OperatorControl';
import { HOUR_MS } from '../../../core/time';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { failure } from '../../../testing/failure';
import { BOEvent } from '../../core/backOfficeEvents';

const { demo, noa } = DEMO_ACCOUNTS;
const lastMail = async (control: OperatorControl) => (await control.fetchMail()).at(-1) ?? expect.unreachable();

function createClock() {
  let nowMs = Date.now();
  return { nowMs: () => nowMs, passAnHour: () => (nowMs += HOUR_MS) };
}

it('leads from the form over the mailed code to a complete account, and logs none of its secrets', async () => {
  const clock = createClock();
  const { adapter, control, log, signIn } = await adapterAtOperator({ clock, activatesAccounts: false });
  const { steps } = await adapter.getRegistrationConfiguration();
  expect(steps.map(({ action }) => action)).toEqual(['create-account', 'update-account']);
  await expect(adapter.validateAccount({ username: 'demo', email: '', password: null })).rejects.toMatchObject({
    errors: [
      { field: 'username', errorCode: 'ActiveAccountWithUsernameExists' },
      { field: 'email', errorCode: 'NotEmpty' },
    ],
  });

  const accountData = { username: 'lee', email: 'lee@example.com', password: 'long-secret', surname: ' ', pin: '2468' };
  await adapter.registerAccount({ accountData, userConsents: { 'zorvan-eula': true, 'consent-marketing': false } });
  expect(log()).toContain('register customer username: filled, email: filled, password: filled, surname: not filled');
  await expect(signIn(accountData)).rejects.toMatchObject(failure('AccountNotActivated'));

  const { accountId, secret: lateCode } = await lastMail(control);
  const activate = (code: string, id = accountId) => adapter.activateAccount(id, code);
  clock.passAnHour();
  await expect(activate(lateCode)).rejects.toMatchObject(failure('ConfirmationCodeExpired'));
  await adapter.sendAccountActivationNotification(accountData.email);
  const { secret: code } = await lastMail(control);
  await expect(activate('0')).rejects.toMatchObject(failure('AccountActivationTokenInvalid'));
  await expect(activate(code, 'nobody')).rejects.toMatchObject(failure('AccountDoesntExist'));
  await activate(code);
  await expect(activate(code)).rejects.toMatchObject(failure('AccountAlreadyConfirmed'));
  const sendMailTo = (name: string) => adapter.sendAccountActivationNotification(name);
  await expect(sendMailTo('lee')).rejects.toMatchObject(failure('AccountAlreadyConfirmed'));
  await expect(sendMailTo('nobody')).rejects.toMatchObject(failure('AccountDoesntExist'));

  await signIn(accountData);
  await adapter.verifyPurchasePin(accountData.pin);
  await adapter.validateAccount({ username: 'lee', firstName: 'Lee' });
  await expect(adapter.validateAccount({ address: { city: '' } })).rejects.toMatchObject({
    errors: [{ field: 'address.city', errorCode: 'NotEmpty' }],
  });
  const household = { address: { city: 'Haifa' }, attributes: { hasChildren: false } };
  await adapter.updateAccount({ firstName: 'Lee', surname: 'Marsh', ...household });
  await adapter.finishAccountRegistration();
  await expect(adapter.finishAccountRegistration()).rejects.toMatchObject(
    failure('AccountRegistrationAlreadyCompleted'),
  );
  expect(await adapter.getAccount()).toMatchObject({
    username: 'lee',
    firstName: 'Lee',
    surname: 'Marsh',
    ...household,
  });
  const consents = await adapter.getConsentInfoList();
  expect(consents.filter(({ accepted }) => accepted).map(({ name }) => name)).toEqual(['zorvan-eula']);
  expect(log()).not.toMatch(new RegExp(`long-secret|["']${code}`));
});

it('sets a forgotten password by a link that is good once, and for half an hour', async () => {
  const clock = createClock();
  const { adapter, control, log, signIn } = await adapterAtOperator({ clock });
  await expect(adapter.resetPassword('nobody')).rejects.toMatchObject(failure('HttpNotFound'));
  await adapter.resetPassword(demo.email);
  clock.passAnHour();
  const late = await lastMail(control);
  await expect(adapter.setPassword('new-secret', late.secret)).rejects.toMatchObject(failure('HttpUnauthorized'));

  await adapter.resetPassword(demo.username);
  const { secret: token } = await lastMail(control);
  await expect(adapter.setPassword('short', token)).rejects.toMatchObject(failure('ValidationError'));
  await control.cause({ kind: 'refuse', service: 'accounts' });
  await expect(adapter.setPassword('new-secret', token)).rejects.toMatchObject(failure('NetworkRequestFailed'));
  await control.clearTroubles();
  await adapter.setPassword('new-secret', token);
  await expect(adapter.setPassword('next-secret', token)).rejects.toMatchObject(failure('HttpBadRequest'));
  await expect(signIn(demo)).rejects.toMatchObject(failure('SSOUnauthorized'));
  await signIn({ ...demo, password: 'new-secret' });
  expect(log()).not.toMatch(new RegExp(`new-secret|${token}`));
});

it('changes the address only with the code sent to the old one and the link sent to the new one', async () => {
  const { adapter, control } = await signedInAtOperator(demo);
  await adapter.requestEmailChange();
  const { secret: code } = await lastMail(control);
  await expect(adapter.verifyChangeEmailCode('0')).rejects.toMatchObject(failure('VerificationCodeInvalid'));
  await control.cause({ kind: 'refuse', service: 'accounts' });
  await expect(adapter.verifyChangeEmailCode(code)).rejects.toMatchObject(failure('NetworkRequestFailed'));
  await control.clearTroubles();
  await adapter.verifyChangeEmailCode(code);
  await expect(adapter.verifyNewEmail(noa.email, code)).rejects.toMatchObject(failure('ValidationError'));
  await adapter.verifyNewEmail('new@example.com', code);
  await expect(adapter.confirmChangeEmail(code)).rejects.toMatchObject(failure('TokenInvalid'));
  expect((await adapter.getAccount()).email).toBe(demo.email);

  await adapter.confirmChangeEmail((await lastMail(control)).secret);
  expect((await adapter.getAccount()).email).toBe('new@example.com');
});

it('deletes the account with the mailed code, but not while a store goes on charging for it', async () => {
  const { adapter, control, signIn } = await signedInAtOperator(demo);
  const fromStore = { isCancelled: () => false, isExternal: () => true, order: { paymentMethodId: 'itunes' } };
  adapter.getUserSubscriptions = vi
    .fn(adapter.getUserSubscriptions)
    .mockResolvedValueOnce([fromStore as UserSubscriptionObject])
    .mockResolvedValueOnce([{ ...fromStore, revoked: true } as UserSubscriptionObject]);
  const notAllowed = failure('AccountDeletionNotAllowed');
  await expect(adapter.requestAccountDelete()).rejects.toMatchObject({
    ...notAllowed,
    code: 'ThirdPartySubscriptionLinked',
    extra: { id: 'itunes' },
  });
  expect(await control.fetchMail()).toEqual([]);

  await adapter.requestAccountDelete();
  await expect(adapter.deleteAccount('0')).rejects.toMatchObject({ ...notAllowed, code: 'VerificationCodeInvalid' });
  const onUnauthorized = vi.fn();
  adapter.on(BOEvent.BOUnauthorized, onUnauthorized);
  const { secret } = await lastMail(control);
  // The next one is refused, because there is no account any more.
  await control.cause({ kind: 'drop', service: 'accounts', endpoint: 'deleteAccount', times: 1 });
  await adapter.deleteAccount(secret);
  expect(onUnauthorized).not.toHaveBeenCalled();
  await expect(signIn(demo)).rejects.toMatchObject(failure('SSOUnauthorized'));
});

it('doesn’t take the end of a session for that of the account', async () => {
  const { adapter, control, signIn } = await signedInAtOperator(demo);
  await adapter.requestAccountDelete();
  const { secret } = await lastMail(control);
  await control.expireTokens('accessAndRefresh');
  await expect(adapter.deleteAccount(secret)).rejects.toMatchObject(failure('SSORefreshTokenUnauthorized'));
  await signIn(demo);
});
