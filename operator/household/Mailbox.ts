import { randomInt, randomUUID } from 'node:crypto';
import type { AccountRecord } from '../AccountDirectory';
import { MINUTE_MS } from '../catalogue/time';
import type { Clock } from '../clock';

const LIFETIME_MS = 30 * MINUTE_MS;

export type MailSubject = 'activation' | 'passwordReset' | 'emailChange' | 'newEmail' | 'deletion';

/** The others carry a code of six digits, to be typed. */
const LINK_SUBJECTS: readonly MailSubject[] = ['passwordReset', 'newEmail'];

export interface Mail {
  readonly subject: MailSubject;
  readonly to: string;
  readonly accountId: string;
  /** The code, or the token of the link. */
  readonly secret: string;
  readonly sentMs: number;
}

/** Stands in for the mails to customers. A secret is good until it is used, or a newer one of its kind is sent. */
export class Mailbox {
  readonly sent: Mail[] = [];
  private readonly open = new Map<string, Mail>();

  constructor(private readonly clock: Clock) {}

  send(subject: MailSubject, account: AccountRecord, to = account.email): void {
    // Links have it as it is, with its plus.
    const secret = LINK_SUBJECTS.includes(subject) ? `${randomUUID()}+` : String(randomInt(100_000, 1_000_000));
    const mail = { subject, to, accountId: account.id, secret, sentMs: this.clock.nowMs() };
    this.sent.push(mail);
    this.open.set(keyOf(mail), mail);
  }

  /** A link's token tells its account; a code is looked for among those of `account`. It may have expired. */
  find(subject: MailSubject, secret: unknown, account?: AccountRecord): Mail | undefined {
    return [...this.open.values()].find(
      (mail) => mail.subject === subject && mail.secret === secret && (!account || mail.accountId === account.id),
    );
  }

  hasExpired({ sentMs }: Mail): boolean {
    return this.clock.nowMs() - sentMs > LIFETIME_MS;
  }

  redeem(mail: Mail): void {
    this.open.delete(keyOf(mail));
  }
}

function keyOf({ subject, accountId }: Mail): string {
  return `${subject} ${accountId}`;
}
