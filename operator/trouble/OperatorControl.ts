import type { SessionState } from '../../src/backoffice/core/playback/playbackSessionEvents';
import { LOGS_PATH } from '../deployment';
import type { Mail } from '../household/Mailbox';
import type { OpenLease } from '../pellagon/Leases';
import type { Reported } from '../reports/Collector';
import type { VerdictOptions } from '../reports/verdict';
import type { OrderState, OrderSummary } from '../shop/Order';
import type { Situation } from '../shop/situations';
import type { HeldStatus } from '../shop/statuses';
import type { Announcement } from '../xmlBackOffice/notifications';
import type { OpenSession } from '../xmlBackOffice/sessions';
import type { LoggedRequest, RequestSelector, TokenKinds, Trouble, Whereabouts } from './trouble';
import { CONTROL_PATH, isSelected } from './trouble';

/** A client of the control address. It needs only the operator's address, so any process can have one. */
export class OperatorControl {
  constructor(private readonly operatorUrl: string) {}

  async cause(trouble: Trouble): Promise<void> {
    await this.send('POST', 'troubles', trouble);
  }

  async clearTroubles(): Promise<void> {
    await this.send('DELETE', 'troubles');
  }

  /** Of the tokens that have been issued so far. */
  async expireTokens(kinds: TokenKinds = 'access'): Promise<void> {
    await this.send('POST', 'expire-tokens', { kinds });
  }

  async expireDeviceCodes(): Promise<void> {
    await this.send('POST', 'expire-device-codes');
  }

  /** Its renewals are refused until it has signed in afresh. */
  async resetBox(serialNumber: string): Promise<void> {
    await this.send('POST', 'reset-box', { serialNumber });
  }

  /** Lays the colours (dotted palette keys) over the present ones, and answers the new revision. */
  async publishStyling(
    colors: Readonly<Record<string, string>>,
    images: Readonly<Record<string, string>> = {},
  ): Promise<number> {
    const { revision }: { revision: number } = await (await this.send('POST', 'styling', { colors, images })).json();
    return revision;
  }

  /** Anywhere but at home, nothing may be played. */
  async moveViewers(to: Whereabouts): Promise<void> {
    await this.send('POST', 'whereabouts', { to });
  }

  /** Of all customers, the newest last. */
  async fetchOrders(): Promise<OrderSummary[]> {
    return (await this.send('GET', 'orders')).json();
  }

  /** Moves one order, or all that are not settled yet, also while the customer waits. */
  async moveOrders(state: OrderState, id?: number): Promise<void> {
    await this.send('POST', 'orders', { state, id });
  }

  /** Of an account's first subscription. After that time it is suspended; without one the status stays. */
  async setSubscription(username: string, status: `${HeldStatus}`, lastsS?: number): Promise<void> {
    await this.send('POST', 'subscriptions', { username, status, lastsS });
  }

  /** In place of all subscriptions that the account has had. */
  async putInSituation(username: string, situation: Situation): Promise<void> {
    await this.send('POST', 'subscriptions', { username, situation });
  }

  /** As if all customers who are shown one had read it with their phones. */
  async payCodes(): Promise<void> {
    await this.send('POST', 'pay-codes');
  }

  /** To all devices that listen. Again under the same id, it takes the place of the first. */
  async announce(announcement: Announcement): Promise<void> {
    await this.send('POST', 'notifications', announcement);
  }

  async withdrawAnnouncement(id: string): Promise<void> {
    await this.send('DELETE', `notifications?id=${id}`);
  }

  /** The devices lose their connection for notifications. */
  async hangUpOnListeners(): Promise<void> {
    await this.send('DELETE', 'listeners');
  }

  /** Playback sessions of the XML back office that nobody has ended. */
  async fetchSessions(): Promise<OpenSession[]> {
    return (await this.send('GET', 'sessions')).json();
  }

  /** All that are open. Their players learn of it when they next say that they go on. */
  async endSessions(state: `${SessionState}`): Promise<void> {
    await this.send('POST', 'sessions', { state });
  }

  /** Streams of Pellagon's clients. */
  async fetchLeases(): Promise<OpenLease[]> {
    return (await this.send('GET', 'leases')).json();
  }

  /** All of them. Their players learn of it when they next renew one. */
  async endLeases(): Promise<void> {
    await this.send('POST', 'leases');
  }

  /** The XML back office no longer offers these, such as "Title.Ratings", and again what was withdrawn before. */
  async withdrawCapabilities(...withdrawn: readonly string[]): Promise<void> {
    await this.send('POST', 'capabilities', { withdrawn });
  }

  /** What a real operator would have sent to its customers, the newest last. */
  async fetchMail(): Promise<Mail[]> {
    return (await this.send('GET', 'mail')).json();
  }

  /** What clients have reported so far. */
  async fetchReports(): Promise<Reported> {
    return (await this.send('GET', 'reports')).json();
  }

  /** What is wrong with the reports, held against what the operator has seen. Nothing: they are right. */
  async judgeReports({ besidePreviews }: VerdictOptions = {}): Promise<string[]> {
    return (await this.send('GET', besidePreviews ? 'verdict?besidePreviews' : 'verdict')).json();
  }

  /** Of the device that has sent them last. */
  async fetchLogs(): Promise<string> {
    return (await fetch(this.operatorUrl + LOGS_PATH)).text();
  }

  async fetchRequests(selector: RequestSelector = { service: 'all' }): Promise<LoggedRequest[]> {
    const requests: LoggedRequest[] = await (await this.send('GET', 'requests')).json();
    return requests.filter((request) => isSelected(request, selector));
  }

  async clearRequests(): Promise<void> {
    await this.send('DELETE', 'requests');
  }

  private async send(method: string, command: string, json?: object): Promise<Response> {
    const response = await fetch(this.operatorUrl + CONTROL_PATH + command, { method, body: JSON.stringify(json) });
    if (!response.ok) throw new Error(`The operator refused "${command}": ${await response.text()}`);
    return response;
  }
}
