import { beforeEach, expect, it } from 'vitest';
import { bindModelContext, modelContext } from '../../../model/ModelContext';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext, fakeProfile } from '../../../testing/fakeModelContext';
import { QdxFeature, SupportedQdxUserPropertyKey, UNRATED } from '../protocol/vocabulary';
import { PellagonConfiguration } from './PellagonConfiguration';
import { userPropertiesFromJson } from './UserProperties';

const RATINGS = [{ [UNRATED]: 'Not rated' }, { a: 'A' }, { b: 'B' }, { 18: 'C' }];

function configurationOf(properties: Record<string, unknown> = {}, products: QdxFeature[] = []) {
  const texts = Object.entries(properties).map(([key, value]) => ({ [key]: JSON.stringify(value) }));
  const userProperties = userPropertiesFromJson({ userProperties: texts });
  return new PellagonConfiguration({
    entitlements: { hasFeature: (feature) => products.includes(feature) },
    getUserProperties: () => userProperties,
  });
}

const group = (startRatingIndex: unknown, endRatingIndex: unknown, groupName = '') => ({
  startRatingIndex,
  endRatingIndex,
  groupName,
});

beforeEach(() => bindFakePlatform());

it.each([
  { groups: [group(1, 2)], choices: { 'A, B': ['C'], C: [] } },
  { groups: [group(2, 3, 'Older')], choices: { A: ['B', 'C'], Older: [] } },
  { groups: [group(1, 4)], choices: { A: ['B', 'C'], B: ['C'], C: [] } },
  { groups: [group(1, 2), group(3, 'last')], choices: { A: ['B', 'C'], B: ['C'], C: [] } },
])('the groups $groups let the viewer choose $choices', ({ groups, choices }) => {
  const configuration = configurationOf({ [SupportedQdxUserPropertyKey.UxParconGroup]: groups });
  configuration.setRatings(RATINGS);
  const [system] = configuration.supportedPCRatings;
  expect(system?.ratings).toEqual(Object.keys(choices));
  expect(Object.fromEntries(system?.blockedRatingsMap ?? [])).toEqual(choices);
});

it.each([
  { limit: 'B', blocked: [18, 'unheard-of'] },
  { limit: 'C', blocked: [] },
  { limit: 'Renamed since', blocked: ['b', 18, 'unheard-of'] },
])('the limit "$limit" forbids $blocked', ({ limit, blocked }) => {
  const configuration = configurationOf();
  bindFakeModelContext();
  bindModelContext({ ...modelContext, configuration });
  const early = PCPolicy.getInstance();
  configuration.setRatings(RATINGS);
  const profile = fakeProfile({ pcRatings: { PELLAGON: limit } });
  const isBlocked = (rating: unknown) =>
    PCPolicy.getInstance().isBlocked(profile, configuration.ratingScale.ratingsOf({ rating }));
  expect(PCPolicy.getInstance()).not.toBe(early);
  expect([UNRATED, 'a', 'b', 18, 'unheard-of'].filter(isBlocked)).toEqual(blocked);
});

it('forbids everything rated until the scale is known, and keeps it when a new one is out of order', () => {
  const configuration = configurationOf();
  const labelOf = (rating: string) => configuration.ratingScale.ratingsOf({ rating })[0]?.value;
  bindFakeModelContext();
  bindModelContext({ ...modelContext, configuration });
  PCPolicy.reset();
  const isBlocked = (limits: Record<string, string>) =>
    PCPolicy.getInstance().isBlocked(
      fakeProfile({ pcRatings: limits }),
      configuration.ratingScale.ratingsOf({ rating: 'a' }),
    );
  configuration.setRatings([]);
  expect([isBlocked({ PELLAGON: 'B' }), isBlocked({})]).toEqual([true, false]);
  configuration.setRatings(RATINGS);
  configuration.setRatings([...RATINGS].reverse());
  expect([labelOf('a'), labelOf(UNRATED)]).toEqual(['A', undefined]);
});

it.each([
  { minutes: 10, products: [QdxFeature.PauseLiveTV], isPausable: true },
  { minutes: 0, products: [QdxFeature.PauseLiveTV], isPausable: false },
  { minutes: 10, products: [], isPausable: false },
])('with a buffer of $minutes minutes and $products, live television can be paused: $isPausable', (account) => {
  const { minutes, products, isPausable } = account;
  const configuration = configurationOf({ [SupportedQdxUserPropertyKey.PauseLiveTVBuffer]: { minutes } }, products);
  expect(configuration.npltvEnabled).toBe(isPausable);
});

it('takes the defaults for what is missing or broken, and the later of two values', () => {
  const { EpgLoggedInMaxChannels, PauseLiveTVBuffer, LTVFolder, OperatorContact, QuilletUrl } =
    SupportedQdxUserPropertyKey;
  const contact = {
    activities: [{ activity: 'channel_subscribe', methods: [{ email: 'a@b.test' }, { phone: '123' }] }],
  };
  const userProperties = [
    { [QuilletUrl]: 'old', [PauseLiveTVBuffer]: '{broken', [EpgLoggedInMaxChannels]: '25' },
    { [QuilletUrl]: 'new', [LTVFolder]: '[{"channelIDs":["1",2]}]', [OperatorContact]: JSON.stringify(contact) },
  ];
  expect(userPropertiesFromJson({ userProperties })).toMatchObject({
    pictureServiceUrl: 'new',
    pauseMinutes: 10,
    channelsPerGuideRequest: 25,
    onNowChannelIds: ['1', '2'],
    subscriptionPhone: '123',
  });
  expect(userPropertiesFromJson({})).toMatchObject({ channelsPerGuideRequest: 10, recordingsUrl: '' });
});
