/*
 * Drives the alert service with scripted notifications and a fake adapter whose answers are held
 * back, then checks what listeners hear and which alert is first. A call of `announce` makes the
 * service ask the adapter for a message, and `answer` settles that request by its number, so a
 * test decides in which order the answers come in. The later tests need no service: they give
 * facts straight to `createAlert` and look at its text, languages and audio. Configuration is read
 * from the fake middleware, which `setUp` binds anew before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../app/config/Configuration';
import type { DelegatedPromise } from '../../core/delegatedPromise';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import type { CAPMessage } from '../../model/CAPMessage';
import { capInfo } from '../../testing/alertRecords';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { scriptNotifications } from '../../testing/scriptedNotifications';
import { EASEvent } from './alertEvents';
import { createAlert } from './createAlert';
import { EAS } from './EAS';

/**
 * `uiLanguage` is split off because it belongs to the language service; the rest goes to the
 * configuration, where a given setting replaces the default of the same name. Defining the
 * property, rather than assigning it, also works where the class has a getter without a setter.
 */
function setUp({ uiLanguage = 'en', ...settings }: Record<string, unknown> = {}) {
  const configuration = new Configuration();
  const values = { easEnabled: true, uiLanguages: ['en', 'fr', 'es'], ...settings };
  for (const [name, value] of Object.entries(values)) Object.defineProperty(configuration, name, { value });
  bindFakeMiddleware({ configuration, language: { uiLanguage: String(uiLanguage) } });
}

beforeEach(() => setUp());

const messageOf = (info: Parameters<typeof capInfo>[0]) => createAlert({ id: '1', infos: [capInfo(info)] })?.infos[0];

/** The text of each alert is the number of the request that it answers. */
function setUpService() {
  // In the order of asking, so the index is the number that `answer` takes and that ends up as the
  // event's text.
  const requests: DelegatedPromise<CAPMessage>[] = [];
  bindFakeAdapters({
    getCAPMessage() {
      const request = createDelegatedPromise<CAPMessage>();
      requests.push(request);
      return request.promise;
    },
  });
  // Has to come before `initialize`, which subscribes to the notifications manager that it finds
  // at that moment.
  const notify = scriptNotifications();
  const eas = new EAS();
  eas.initialize();
  const heard: string[] = [];
  for (const name of [EASEvent.AlertReceived, EASEvent.AlertUpdated]) {
    eas.on(name, ({ id, infos }) => heard.push(`${name} ${id} ${infos[0]?.event}`));
  }
  // The service imports its queue when a notification comes in, so waiting for a few promises
  // would not be enough.
  const settle = () => vi.dynamicImportSettled();
  const announce = async (facts: Parameters<typeof notify>[0]) => {
    // The given facts come last and win, even as an explicit `undefined`, which takes the default
    // message type away.
    notify({ messageType: 'cap', actionType: 'New', ...facts });
    await settle();
  };
  const answer = async (request: number, id: string) => {
    requests[request]?.delegate.resolve({ id, infos: [capInfo({ event: String(request) })] });
    await settle();
  };
  return { eas, heard, requests, announce, answer };
}

it('keeps alerts in the order of their arrival until they are confirmed or withdrawn', async () => {
  const { eas, heard, announce, answer } = setUpService();
  for (const [request, id] of ['a', 'b', 'c'].entries()) {
    await announce({ instanceId: id });
    await answer(request, id);
  }
  // The facts given here name no alert: `c` comes with the answer to request 3.
  await announce({ actionType: 'Update' });
  await answer(3, 'c');
  expect(heard).toEqual(['AlertReceived a 0', 'AlertReceived b 1', 'AlertReceived c 2', 'AlertUpdated c 3']);

  // The unknown reference must not keep `b` from being withdrawn.
  await announce({ actionType: 'Cancel', reference: ['b', 'unknown'] });
  const { firstAlert } = eas;
  const next = firstAlert && eas.confirmViewed(firstAlert);
  // With `b` gone, `c` follows `a`. Its event is 3 and no longer 2, so the update has replaced the
  // content.
  expect([firstAlert?.id, next?.id, next?.infos[0]?.event]).toEqual(['a', 'c', '3']);
  expect(next && eas.confirmViewed(next)).toBeUndefined();
});

it('drops an answer that a newer notification has overtaken', async () => {
  const { eas, heard, announce, answer } = setUpService();
  await announce({});
  await announce({ actionType: 'Update' });
  await answer(1, 'a');
  await answer(0, 'a');
  // Request 1 belongs to an update, yet it is told as received, since no alert `a` was held until
  // then. The late answer 0 is not told at all.
  expect(heard).toEqual(['AlertReceived a 1']);

  await announce({ actionType: 'Update' });
  // Request 2 is still open here. Its answer comes after the withdrawal and must not bring the
  // alert back.
  await announce({ actionType: 'Cancel', reference: ['a'] });
  await answer(2, 'a');
  expect(eas.firstAlert).toBeUndefined();
});

it('heeds only alerts, and only where the operator has them', async () => {
  const { requests, announce, eas } = setUpService();
  // Each of these three differs from an accepted notification in a single fact.
  await announce({ messageType: 'Popup' });
  await announce({ notificationType: 'Status' });
  await announce({ actionType: 'Other' });
  expect(requests).toHaveLength(0);
  // A notification without a message type does count as an alert.
  await announce({ messageType: undefined });
  expect(requests).toHaveLength(1);

  eas.uninitialize();
  // `easEnabled` is read in `initialize`, so the old subscription has to end first and the new
  // setting be bound before the second start.
  setUp({ easEnabled: false });
  eas.initialize();
  await announce({});
  expect(requests).toHaveLength(1);
});

// Outside the USA type the text comes from one parameter or is empty. With it, `EASText` wins, and
// otherwise a sentence is composed if an originator is known: `ZCZC-CIV-EVI` yields `CIV`, while a
// bare `CIV` does not fit the header's pattern. The gap in "until ." is an alert without an end.
it.each<[easType: string, params: Record<string, string>, message: unknown]>([
  ['None', {}, ''],
  ['None', { 'layer:SOREM:1.0:Broadcast_Text': 'Ready' }, 'Ready'],
  ['USA', { EASText: 'Ready', 'EAS-ORG': 'WXR' }, 'Ready'],
  [
    'USA',
    { 'EAS-ORG': 'WXR' },
    'A National Weather Service has issued a Flood warning for Northport,Old Town, effective until . The river is rising. Move to higher ground.',
  ],
  ['USA', { EASHeader: 'ZCZC-CIV-EVI' }, expect.stringMatching(/^A Civil authorities has/)],
  ['USA', { EASHeader: 'CIV' }, ''],
])('takes the text of an alert of type %s from its parameters %o', (easType, params, message) => {
  setUp({ easType });
  expect(messageOf({ params })?.message).toEqual(message);
});

it('says until when an alert holds, with the day only if it is another one', () => {
  // Months count from zero, so this is 10 o'clock on 4 March.
  vi.useFakeTimers({ now: new Date(2027, 2, 4, 10) });
  setUp({ easType: 'USA' });
  // An originator is needed, or else the message would be empty and have no end to find.
  const endOf = (expires: Date) =>
    /until (.*?)\. /.exec(messageOf({ expires, params: { 'EAS-ORG': 'EAN' } })?.message ?? '')?.[1];
  expect(endOf(new Date(2027, 2, 4, 15, 5))).toBe('03:05 PM');
  // Less than a day ahead, but past midnight: the calendar day decides, not the distance.
  expect(endOf(new Date(2027, 2, 5, 0, 30))).toBe('03/05/2027 12:30 AM');
  vi.useRealTimers();
});

it('puts the page in the language of the interface first, and knows it by another region too', () => {
  setUp({ uiLanguage: 'fr' });
  const infos = ['en-US', 'fr_CA', 'es', 'de'].map((language) => capInfo({ language }));
  // `fr_CA` is matched to `fr` and moves to the front; the others keep their order. `de` is
  // related to no interface language and stays as it is.
  expect(createAlert({ id: '1', infos })?.infos.map(({ uiLanguage }) => uiLanguage)).toEqual(['fr', 'en', 'es', 'de']);
  expect(createAlert({ id: '1', infos: [] })).toBeUndefined();
});

it('offers both addresses of the broadcast audio, and nothing that is no audio', () => {
  const resource = { description: 'Broadcast Audio', mimeType: 'audio/mpeg', uri: 'direct', derefUri: 'copy' };
  // Each fails one condition: the type, the description, or having an address.
  const others = [
    { ...resource, mimeType: 'audio/ogg' },
    { ...resource, description: 'Map' },
    { ...resource, uri: '', derefUri: '' },
  ];
  const urlsOf = (resources: typeof others) =>
    messageOf({ resources })?.broadcastAudio.map((audio) => audio.getPlayable().getUrl());
  // The fitting resource stands last, so the search has to pass over the others.
  expect(urlsOf([...others, resource])).toEqual(['direct', 'copy']);
  expect(urlsOf(others)).toEqual([]);
});
