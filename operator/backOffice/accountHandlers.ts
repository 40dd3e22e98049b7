/*
 * Reads and changes the account of the calling household, and guards the weightier changes with
 * codes sent by mail. A change of email takes a code of the subject `emailChange`, which is
 * checked, then used up in exchange for a second mail to the new address. Deletion needs a code of
 * its own subject.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8ErrorCode } from '../../src/backoffice/json/protocol/errorCodes';
import { Vrx8PinPurpose } from '../../src/backoffice/json/protocol/vocabulary';
import { AccountDeletionErrorCode } from '../../src/model/account/AccountDeletionErrorCode';
import type { Mail, MailSubject } from '../household/Mailbox';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';
import { applyAccountFields, validateAccountFields } from './accountFields';
import type { BackOfficeHandlers, Call } from './call';

export const accountHandlers = {
  getAccount({ household }) {
    // Picked by name, so that the PINs and whatever else the record holds stay out of the reply.
    const { id, username, email, firstName, surname, address, attributes } = household.account;
    return { id, username, email, firstName, surname, address, attributes };
  },

  updateAccount({ request, household: { account }, accounts }) {
    const fields = jsonBodyOf(request);
    // Throws before anything is written, so a refused update leaves the account as it was. Passing
    // the account as owner lets a client send back its own username and email unchanged.
    validateAccountFields(fields, accounts, account);
    applyAccountFields(account, fields);
  },

  checkPin({ request, household: { account } }) {
    const { pin, purpose } = jsonBodyOf(request);
    // Any purpose other than a purchase, a missing one included, is checked against the general
    // PIN. The comparison is strict: the number 1234 doesn't match the text '1234'.
    const expected = purpose === Vrx8PinPurpose.Purchase ? account.purchasePin : account.pin;
    if (pin !== expected) throw new Refusal(HttpStatus.Forbidden, 'Wrong PIN');
  },

  finishAccountRegistration({ household: { account, mainProfile } }) {
    if (account.isRegistrationComplete) throw new Refusal(HttpStatus.Forbidden, 'The registration is complete');
    account.isRegistrationComplete = true;
    // Until now it had only the name for signing in.
    if (account.firstName) mainProfile.json = { ...mainProfile.json, name: account.firstName };
  },

  requestEmailChange: ({ household, mailbox }) => mailbox.send('emailChange', household.account),

  // Only checks the code and doesn't redeem it, because `verifyNewEmail` asks for the same code
  // again.
  verifyChangeEmailCode(call) {
    requireEmailChange(call);
  },

  verifyNewEmail(call) {
    const { request, household, accounts, mailbox } = call;
    const mail = requireEmailChange(call);
    const email = requireText(jsonBodyOf(request).email, 'email');
    // Checked before the code is redeemed, so a refused address doesn't cost the user the code. No
    // owner is passed: the account's present address counts as taken too.
    validateAccountFields({ email }, accounts);
    mailbox.redeem(mail);
    mailbox.send('newEmail', household.account, email);
  },

  requestAccountDelete: ({ household, mailbox }) => mailbox.send('deletion', household.account),

  deleteAccount(call) {
    if (!findMailOfCode(call, 'deletion')) {
      throw new Refusal(HttpStatus.Conflict, 'Wrong code', AccountDeletionErrorCode.VerificationCodeInvalid);
    }
    call.accounts.delete(call.household.account);
  },
} satisfies Partial<BackOfficeHandlers>;

function requireEmailChange(call: Call): Mail {
  const mail = findMailOfCode(call, 'emailChange');
  if (!mail) throw new Refusal(HttpStatus.BadRequest, 'Wrong code', Vrx8ErrorCode.VerificationCodeInvalid);
  return mail;
}

/**
 * An expired mail is treated like none at all, so a late code and a wrong one get the same refusal
 * from the callers.
 */
function findMailOfCode({ request, household, mailbox }: Call, subject: MailSubject): Mail | undefined {
  const mail = mailbox.find(subject, jsonBodyOf(request).code, household.account);
  return mail && !mailbox.hasExpired(mail) ? mail : undefined;
}
