/*
 * Checks the watch list and the viewing places of a profile from two sides: as this protocol lists
 * them, and as the household keeps them for both protocols. The difference matters for titles on
 * television, which go by one id in a query and by the id of an airing in the list. Each question
 * names its viewer, since the lists belong to a profile and not to the household.
 */
import { expect, it } from 'vitest';
import { Relations } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { Question } from '../../../src/backoffice/xml/QuorinRequest';
import {
  createActionQuery,
  createActionsQuery,
  createRootRelationQuery,
} from '../../../src/backoffice/xml/transport/documents';
import { DAY_MS } from '../../catalogue/time';
import { openXmlBackOffice } from '../../testing/xmlBackOffice';

/**
 * Without a profile in the identity these actions are refused, as there would be no list to
 * change.
 */
const ofViewer = (ProfileId: string) => ({ identity: { ProfileId } });

const list =
  (relationName: Relations, props: string): Question =>
  (facts) =>
    createRootRelationQuery(facts, { ...ofViewer(facts.profileId), relationName, query: { props } });

it('keeps one watch list for both protocols, though this one lists what airs and the other its airing', async () => {
  const { ask, catalogue, clock, household } = await openXmlBackOffice();
  const change = (actionName: string, resourceType: 'Title' | 'Series', ...resources: string[]) =>
    ask((facts) => createActionsQuery(facts, { ...ofViewer(facts.profileId), actionName, resourceType, resources }));
  // One action on two titles: film-1 from the library, and film-2 as something that airs.
  await change('AddToWishList', 'Title', 'film-1', 'film-2-on-tv');
  await change('AddToWishListSeriesCollection', 'Series', 'series-1');

  // This is the list itself, not a copy, so the expectations further down see later changes in it.
  const { watchList } = household.mainProfile;
  // The order is that of adding, which lets the three be told apart by their position.
  const [film, airing, series] = [...watchList].map((uid) => catalogue.find(uid));
  expect([film?.uid, series?.uid]).toEqual(['film-1', 'series-1']);
  expect(airing).toMatchObject({ programme: { uid: 'film-2' } });
  // The airing that was kept must not be over yet. It may already be running, since its end is
  // what counts.
  expect(airing && 'endMs' in airing && airing.endMs > clock.timeMs).toBe(true);
  // The answer has the latest addition first, the reverse of the order in which the household
  // keeps them.
  const kept = [
    { id: 'film-2-on-tv', OnWishList: true },
    { id: 'film-1', OnWishList: true },
  ];
  expect(await ask(list(Relations.WishList, 'OnWishList'))).toEqual({ Titles: { Title: kept } });
  expect(await ask(list(Relations.WishListSeriesCollection, ''))).toEqual({
    SeriesCollection: { Series: { id: 'series-1' } },
  });

  await change('DeleteFromWishList', 'Title', 'film-2-on-tv');
  expect([...watchList]).toEqual(['film-1', 'series-1']);
  // film-0 doesn't exist. It stands behind film-1 on purpose: film-1 would be gone already if the
  // titles were looked up and removed one by one.
  await expect(change('DeleteFromWishList', 'Title', 'film-1', 'film-0')).rejects.toThrow('No such Title');
  expect(watchList.has('film-1')).toBe(true);
});

it('keeps a match that is sold by itself, too', async () => {
  const { ask, catalogue, clock, household } = await openXmlBackOffice();
  const [channel] = catalogue.allChannels.filter(({ isPayPerView }) => isPayPerView);
  const [match] = channel ? catalogue.guide.getEvents(channel, clock.timeMs, clock.timeMs + DAY_MS) : [];
  // The title is asked for by its programme, yet what must be kept is the uid of the event itself.
  const resources = [`${match?.programme.uid}-on-tv`];
  const action = { actionName: 'AddToWishList', resourceType: 'Title', resources } as const;
  await ask((facts) => createActionsQuery(facts, { ...ofViewer(facts.profileId), ...action }));
  expect([...household.mainProfile.watchList]).toEqual([match?.uid]);
});

it('remembers how far an episode was watched, and which follows', async () => {
  const { ask, household } = await openXmlBackOffice();
  const mark = (actionName: string, args: Record<string, string | number>) =>
    ask((facts) =>
      createActionQuery(facts, {
        ...ofViewer(facts.profileId),
        ...{ actionName, resourceType: 'Title', resourceId: 'series-short-s1-e1', args },
      }),
    );
  // These three tell how far the viewer got, whether that counts as the whole, and whether the
  // title is kept out of what to continue.
  const props = 'PersonalBookmark,IsPersonallyViewedCompletely,ExcludeFromContinueWatching';
  const viewed = async () => (await ask(list(Relations.ViewedTitles, props))).Titles;

  await mark('SetPersonalBookmark', { Bookmark: 30 });
  const begun = { id: 'series-short-s1-e1', PersonalBookmark: 30, IsPersonallyViewedCompletely: false };
  // A single title is answered as an object, where the two of the watch list above came as an
  // array.
  expect(await viewed()).toEqual({ Title: begun });
  // The series and the next episode are kept with the place itself, though the action was sent a
  // number of seconds and nothing else.
  expect(household.mainProfile.bookmarks.get('series-short-s1-e1')).toMatchObject({
    seriesId: 'series-short',
    nextMediaId: 'series-short-s1-e2',
  });
  // The place must survive this: the title is still listed with its 30 seconds, now with the
  // restriction.
  await mark('SetContinueWatchingRestriction', { ExcludeFromContinueWatching: 'until_played_again' });
  expect(await viewed()).toEqual({ Title: { ...begun, ExcludeFromContinueWatching: 'until_played_again' } });
  // This does two things at once. A new place lifts the restriction, which is why it is missing
  // below, and 59 seconds are enough for this episode to count as watched to the end.
  await mark('SetPersonalBookmark', { Bookmark: 59 });
  expect(await viewed()).toEqual({ Title: { ...begun, PersonalBookmark: 59, IsPersonallyViewedCompletely: true } });
});
