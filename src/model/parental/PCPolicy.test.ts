/*
 * Checks which rating systems are in force in a country, what a profile's limits block, and what
 * lists are asked to do after a change. Tests of the policy build a fake model context through
 * startIn and ask the policy itself, while those of a single rating system construct it directly.
 * The systems North and South share one list of ratings, so a difference in outcome comes from
 * country, limits or authority.
 */
import { expect, it, vi } from 'vitest';
import { EventEmitter } from '../../core/EventEmitter';
import { bindFakeModelContext, fakeProfile } from '../../testing/fakeModelContext';
import { TitleObject } from '../media/TitleObject';
import { PCChangeStatus } from './PCChangeStatus';
import { PCPolicy } from './PCPolicy';
import { PCRatingConfiguration } from './PCRatingConfiguration';
import { getMediaRatingValue, tryToUnblockAllItems } from './parentalControl';
import { getPCChangeStatusAfterProfilePropertiesChange, PCPolicyEvent } from './pcChange';
import { PCType } from './ratings';

const ratings = ['G', 'PG', 'R'];

/**
 * The fake location reads the domain at each call, so moveTo must set it before it notifies: the
 * policy's listener asks for the country again.
 */
function startIn(country: string | null, enabled = true) {
  const moves = new EventEmitter<{ moved: [] }>();
  let domain = country;
  // Two countries share South, so a move between them changes no system. The codes differ in case
  // because the policy compares them in lower case.
  const localAuthorities = [
    { country: 'br', authority: 'South' },
    { country: 'AR', authority: 'South' },
    { country: 'NO', authority: 'North' },
  ];
  bindFakeModelContext({
    configuration: {
      supportedPCRatings: ['North', 'South'].map((authority) => new PCRatingConfiguration({ authority, ratings })),
      parentalControlGeoRestrictions: { enabled, localAuthorities },
    },
    location: { getUserDomain: () => domain, onCountryCodeChanged: (listener) => moves.on('moved', listener) },
  });
  // The context must be bound by now: the policy is made from the configuration and starts to
  // follow the country as it is initialized.
  const policy = PCPolicy.getInstance();
  const moveTo = (next: string) => {
    domain = next;
    moves.notify('moved');
  };
  return { policy, moveTo, inForce: () => policy.supportedRatingConfigurations.map(({ authority }) => authority) };
}

// No authority is listed for fr, so the filter finds nothing and both systems stay. Without a
// country, or with the restrictions off, the filter isn't reached.
it.each([
  { country: 'BR', enabled: true, authorities: ['South'] },
  { country: 'fr', enabled: true, authorities: ['North', 'South'] },
  { country: null, enabled: true, authorities: ['North', 'South'] },
  { country: 'BR', enabled: false, authorities: ['North', 'South'] },
])('in $country, restricted: $enabled, $authorities are in force', ({ country, enabled, authorities }) => {
  expect(startIn(country, enabled).inForce()).toEqual(authorities);
});

// Limits are weighed against all configured systems, not those in force. PG blocks only R: the
// limit itself is still allowed.
it.each(['BR', 'fr'])('in %s, a limit holds whatever is in force', (country) => {
  const { policy } = startIn(country);
  const isBlocked = (value: string) =>
    policy.isBlocked(fakeProfile({ pcRatings: { South: 'PG' } }), [
      { authority: 'South', value, minimumAge: -1, advisories: [] },
    ]);
  expect([isBlocked('R'), isBlocked('PG')]).toEqual([true, false]);
});

// R18 isn't listed, so it counts as the highest, yet the limit R blocks nothing and can't keep it
// out. In other letters, pg is still PG, which only G blocks. Where the map blocks 12, which the
// list lacks, the list can't judge All.
it.each([
  { value: 'R18', blocked: ['G', 'PG'] },
  { value: 'pg', blocked: ['G'] },
  { value: 'Not rated', blocked: [] },
  { value: 'R18', blocked: [], system: { ratings: [] } },
  { value: 'All', blocked: [], system: { ratingsMap: [{ rating: 'G', blockedRatings: ['12'] }] } },
])('what is rated $value, which $system lacks, is kept from $blocked', ({ value, blocked, system }) => {
  const configuration = new PCRatingConfiguration({ ratings, ...system });
  expect(ratings.filter((limit) => configuration.isAbove(limit, value))).toEqual(blocked);
});

// Where South is at home and has a limit, a film that only North has rated is held to North's
// lowest rating, G: PG is blocked, G isn't. A real South rating decides alone, but NR decides
// nothing. R as the limit blocks nothing, so it sets off no such strictness.
it.each<{ rated: object; limits: Record<string, string>; isBlocked: boolean; country?: string }>([
  { rated: { North: 'PG' }, limits: { South: 'PG' }, isBlocked: true },
  { rated: { North: 'G' }, limits: { South: 'PG' }, isBlocked: false },
  { rated: { North: 'NR' }, limits: { South: 'PG' }, isBlocked: false },
  { rated: { North: 'R', South: 'PG' }, limits: { South: 'PG' }, isBlocked: false },
  { rated: { North: 'R', South: 'NR' }, limits: { South: 'PG' }, isBlocked: true },
  { rated: { North: 'R' }, limits: { South: 'R' }, isBlocked: false },
  { rated: { North: 'R' }, limits: {}, isBlocked: false },
  { rated: { North: 'PG' }, limits: { South: 'PG' }, isBlocked: true, country: 'NO' },
  // There both systems are on offer, and nothing was chosen for this one.
  { rated: { North: 'R' }, limits: { South: 'PG' }, isBlocked: false, country: 'fr' },
])('in $country, with the limits $limits, what is rated $rated is blocked: $isBlocked', (example) => {
  const { rated, limits, isBlocked, country = 'BR' } = example;
  const given = Object.entries(rated).map(([authority, value]) => ({
    authority,
    value,
    minimumAge: -1,
    advisories: [],
  }));
  expect(startIn(country).policy.isBlocked(fakeProfile({ pcRatings: limits }), given)).toBe(isBlocked);
});

// From BR to AR South stays in force, so nobody is told. NO brings North in its place, which makes
// the one expected call.
it('tells of a move only when other systems come into force, and not once it is replaced', () => {
  const { policy, moveTo, inForce } = startIn('BR');
  const onUpdated = vi.fn();
  policy.on(PCPolicyEvent.Updated, onUpdated);
  moveTo('AR');
  expect(onUpdated).not.toHaveBeenCalled();
  moveTo('NO');
  expect(inForce()).toEqual(['North']);
  // Resetting ends the policy's subscription to the country, so the next move adds no second call.
  PCPolicy.reset();
  moveTo('BR');
  expect(onUpdated.mock.calls).toEqual([[{ pcChangeStatus: PCChangeStatus.NeedChange, forceRefresh: false }]]);
});

// Without a map, each rating blocks those after it, and R, the last, gets no entry. An empty map
// is kept as configured and blocks nothing. An entry without blocked ratings is left out.
it.each([
  { ratingsMap: undefined, blocked: { G: ['PG', 'R'], PG: ['R'] } },
  { ratingsMap: [], blocked: {} },
  { ratingsMap: [{ rating: 'G', blockedRatings: ['R'] }, { rating: 'PG' }], blocked: { G: ['R'] } },
])('a system with the map $ratingsMap blocks $blocked', ({ ratingsMap, blocked }) => {
  const system = new PCRatingConfiguration({ ratings, ratingsMap });
  // Setting undefined keeps the map that is there, so the configured one must survive this.
  system.blockedRatingsMap = undefined;
  expect(Object.fromEntries(system.blockedRatingsMap)).toEqual(blocked);
});

// The ratings-based policy skips an authority that it has no system for, while the age-based one
// takes the first rating unseen.
it.each([
  [PCType.RatingsBased, 'PG'],
  [PCType.AgeBased, '12'],
])('%s shows the first rating that it knows', (parentalControlPolicy, shown) => {
  bindFakeModelContext({ configuration: { parentalControlPolicy } });
  const title = new TitleObject();
  title.pcRatings = [
    { authority: 'Other', value: '12', minimumAge: 12, advisories: [] },
    { authority: 'Board', value: 'PG', minimumAge: -1, advisories: [] },
  ];
  expect(getMediaRatingValue(title)).toBe(shown);
});

// Ratings matter only while control is on, and protectAdultContent only while it is off. Switching
// control itself asks for a change either way.
it.each([
  ['isPCEnabled', false, PCChangeStatus.NeedChange],
  ['showAdultContent', true, PCChangeStatus.NeedChange],
  ['showAdultContent', false, undefined],
  ['pcRatings', true, PCChangeStatus.NeedRefresh],
  ['blockUnratedMovies', false, undefined],
  ['protectAdultContent', false, PCChangeStatus.NeedRefresh],
  ['name', true, undefined],
] as const)('a change of %s, with control on: %s, asks %s of the lists', (key, isPCEnabled, status) => {
  expect(getPCChangeStatusAfterProfilePropertiesChange({ key, to: { isPCEnabled } })).toBe(status);
});

// Comparing the whole list of calls checks both that there is one call at most and that it passes
// true.
it.each([true, false])('unblocks everything only where the operator offers it: %s', (unblockAllItemsEnabled) => {
  const setPCTemporarilyDisabled = vi.fn();
  bindFakeModelContext({ currentProfile: { setPCTemporarilyDisabled }, configuration: { unblockAllItemsEnabled } });
  tryToUnblockAllItems();
  expect(setPCTemporarilyDisabled.mock.calls).toEqual(unblockAllItemsEnabled ? [[true]] : []);
});
