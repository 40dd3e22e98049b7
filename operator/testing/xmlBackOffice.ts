/*
 * Sets up an XML back office in the test's own process, with a catalogue, a shop and households
 * that are given one clock, so that a test can question it without a network. The returned `ask`
 * fills in the facts of the account and its main profile, lets the question make a request from
 * them, and passes that to `send`, which calls the back office directly and parses its answer. The
 * fakes are bound before any of the objects are made.
 */
import { onTestFinished } from 'vitest';
import { Configuration } from '../../src/app/config/Configuration';
import { CapabilityCache } from '../../src/backoffice/xml/CapabilityCache';
import type { QueryFacts } from '../../src/backoffice/xml/QueryFacts';
import type { Question, QuorinRequest } from '../../src/backoffice/xml/QuorinRequest';
import { bindFakePlatform } from '../../src/platform/fake/fakePlatform';
import { xml2json } from '../../src/platform/xmlDocuments';
import { bindFakeAdapterContext } from '../../src/testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../src/testing/fakeMiddleware';
import { queryFacts } from '../../src/testing/queryFacts';
import { AccountDirectory } from '../AccountDirectory';
import type { DEMO_ACCOUNTS } from '../accounts';
import { Catalogue } from '../catalogue/Catalogue';
import type { PaymentMethodName } from '../deployment';
import { Households } from '../household/Households';
import type { JsonRecord } from '../server/request';
import { Shop } from '../shop/Shop';
import { XmlBackOffice } from '../xmlBackOffice/XmlBackOffice';

const START_MS = Date.parse('2026-03-10T20:00:00Z');

interface Options {
  readonly username?: keyof typeof DEMO_ACCOUNTS;
  readonly paymentMethods?: readonly PaymentMethodName[];
}

/** The XML back office without a server, asked by the first viewer of a household on the device "tv". */
export async function openXmlBackOffice({ username = 'demo', paymentMethods = [] }: Options = {}) {
  bindFakePlatform();
  bindFakeAdapterContext();
  bindFakeMiddleware({ configuration: new Configuration() });
  // `nowMs` reads `timeMs` at each call, so a test that sets `clock.timeMs` moves the time for
  // whoever asks this clock afterwards.
  const clock = { timeMs: START_MS, nowMs: () => clock.timeMs };
  const accounts = new AccountDirectory();
  const isSelling = paymentMethods.length > 0;
  const catalogue = new Catalogue({ seed: 'corandel', clock, channelCount: 60, isSelling });
  const shop = new Shop(catalogue, paymentMethods);
  const households = new Households({ accounts, catalogue, clock, shop });
  const account = accounts.find((known) => known.username === username);
  if (!account) throw new Error(`Nobody is called ${username}`);
  const household = households.of(account);
  household.registerDevice({ uid: 'tv', name: 'Living room' });
  const findAccount = async () => account;
  const backOffice = new XmlBackOffice({
    origin: 'http://operator',
    notifications: { announced: new Map() },
    ...{ clock, catalogue, shop, households, findAccount },
  });

  async function send({ method, path: address = '', body = '' }: QuorinRequest): Promise<JsonRecord> {
    const [path = '', query] = address.split('?');
    const request = { method, path, body, headers: {}, query: new URLSearchParams(query) };
    const answer = `${(await backOffice.answer(path, request)).body}`;
    // A body without an XML declaration has to be JSON; an empty one makes `JSON.parse` throw, and
    // the promise of `ask` rejects.
    return answer.startsWith('<?xml') ? xml2json(answer) : JSON.parse(answer);
  }

  const capabilities = new CapabilityCache(send);
  // Prepared through the same `send`, and awaited, so that preparation is over before a test can
  // ask its first question.
  await capabilities.prepare();
  onTestFinished(() => capabilities.clear());
  const ask = (question: Question, facts?: Partial<QueryFacts>) => {
    const [customerId, profileId] = [account.id, `${household.mainProfile.json.id}`];
    // `facts` is spread last, so what a test gives replaces the defaults, even the customer or the
    // time.
    return send(question(queryFacts({ nowMs: clock.timeMs, customerId, profileId, capabilities, ...facts })));
  };
  return { ask, backOffice, capabilities, catalogue, clock, household, households };
}
