import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { ActivationAccountErrors, Vrx8ErrorCode } from '../../src/backoffice/json/protocol/errorCodes';
import type { RegistrationEndpoints } from '../../src/backoffice/json/protocol/registrationEndpoints';
import { ConsentState } from '../../src/model/account/customer';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import { CONSENTS } from '../cms/consents';
import type { Households } from '../household/Households';
import type { Mail, MailSubject } from '../household/Mailbox';
import type { Handlers } from '../server/endpointRouting';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { isRecord, jsonBodyOf, languageOf, optionalText, requireText } from '../server/request';
import { applyAccountFields, validateAccountFields } from './accountFields';
import type { RegistrationOptions } from './registrationForm';
import { registrationForm } from './registrationForm';

/** One request of somebody who need not be signed in. */
interface Visit {
  readonly request: OperatorRequest;
  readonly account: AccountRecord | undefined;
  readonly accounts: AccountDirectory;
  readonly households: Households;
  readonly registration: RegistrationOptions;
  readonly nowMs: number;
}

export const registrationHandlers: Handlers<typeof RegistrationEndpoints, Visit> = {
  getRegistrationConfiguration: ({ registration }) => registrationForm(registration),

  validateAccount: ({ request, accounts, account }) => validateAccountFields(jsonBodyOf(request), accounts, account),

  registerAccount({ request, accounts, households, registration, nowMs }) {
    const body = jsonBodyOf(request);
    const [username = '', email = '', password = ''] = [body.username, body.email, body.password].map(optionalText);
    validateAccountFields({ ...body, username, email, password }, accounts);

    const profileName = optionalText(body.firstName) ?? username;
    const account = accounts.register({ username, email, password, profileName, language: languageOf(request) });
    applyAccountFields(account, body);
    account.purchasePin = account.pin;
    const { consents } = households.of(account).mainProfile;
    for (const { name, version } of CONSENTS) {
      const status = Object.values(ConsentState).find(
        (state) => isRecord(body.consents) && state === body.consents[name],
      );
      if (status) consents.set(name, { version, status, date: new Date(nowMs).toISOString() });
    }
    account.isActivated = registration.activatesAccounts;
    if (!account.isActivated) households.mailbox.send('activation', account);
    return { id: account.id };
  },

  sendAccountActivationNotification: (visit) =>
    visit.households.mailbox.send('activation', requireUnconfirmed(requireNamedAccount(visit))),

  activateAccount({ request, accounts, households: { mailbox } }) {
    const { accountId, code } = jsonBodyOf(request);
    const account = requireUnconfirmed(orNotFound(accounts.findById(accountId), 'account'));
    const mail = mailbox.find('activation', code, account);
    const { AccountActivationTokenInvalid, ConfirmationCodeExpired } = ActivationAccountErrors;
    if (!mail) throw new Refusal(HttpStatus.BadRequest, 'Wrong code', AccountActivationTokenInvalid);
    if (mailbox.hasExpired(mail)) throw new Refusal(HttpStatus.BadRequest, 'Too late', ConfirmationCodeExpired);
    account.isActivated = true;
  },

  resetPassword: (visit) => visit.households.mailbox.send('passwordReset', requireNamedAccount(visit)),

  setPassword(visit) {
    const { mail, account } = followLink(visit, 'passwordReset');
    if (visit.households.mailbox.hasExpired(mail)) throw new Refusal(HttpStatus.Unauthorized, 'The link has expired');
    const password = optionalText(jsonBodyOf(visit.request).password) ?? '';
    validateAccountFields({ password }, visit.accounts);
    visit.households.mailbox.redeem(mail);
    account.password = password;
  },

  confirmChangeEmail(visit) {
    const { mail, account } = followLink(visit, 'newEmail');
    if (visit.households.mailbox.hasExpired(mail))
      throw new Refusal(HttpStatus.BadRequest, 'Too late', Vrx8ErrorCode.TokenInvalid);
    visit.households.mailbox.redeem(mail);
    account.email = mail.to;
  },
};

function requireNamedAccount({ request, accounts }: Visit): AccountRecord {
  const name = requireText(jsonBodyOf(request).usernameOrEmail, 'usernameOrEmail');
  return orNotFound(
    accounts.find(({ username, email }) => name === username || name === email),
    'account',
  );
}

function requireUnconfirmed(account: AccountRecord): AccountRecord {
  if (!account.isActivated) return account;
  throw new Refusal(HttpStatus.Conflict, 'Confirmed already', ActivationAccountErrors.AccountAlreadyConfirmed);
}

function followLink(
  { request, accounts, households }: Visit,
  subject: MailSubject,
): { mail: Mail; account: AccountRecord } {
  const mail = households.mailbox.find(subject, jsonBodyOf(request).token);
  const account = accounts.findById(mail?.accountId);
  if (!mail || !account) throw new Refusal(HttpStatus.BadRequest, 'No such link', Vrx8ErrorCode.TokenInvalid);
  return { mail, account };
}
