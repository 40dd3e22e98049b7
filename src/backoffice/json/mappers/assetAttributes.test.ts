/*
 * Checks how the attributes of an asset are mapped, on small hand-made JSON: pictures, ratings,
 * calls to action, and general and sports metadata. Each test hands one asset straight to a
 * mapper, and two builders supply the image and time-range JSON that recurs. The ratings test
 * binds a fake model context first, because the order and spelling it expects come from the
 * configured authorities.
 */
import { expect, it } from 'vitest';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { ctaRangesFromJson } from './CtaMapper';
import { metadataFromJson, sportMetadataFromJson } from './MetadataMapper';
import { picturesFromJson } from './PictureMapper';
import { pcRatingsFromJson } from './RatingsMapper';

/**
 * The url repeats the purpose, so an expectation can tell which image was chosen: images('cta')
 * holds one image with the url '/cta'.
 */
const images = (...purposes: string[]) => ({ image: purposes.map((purpose) => ({ purpose, cdnUrl: `/${purpose}` })) });
const shown = (displayStartTime: number) => ({ displayStartTime, displayEndTime: displayStartTime + 5 });

it('leaves out the pictures of teams on request, and takes pictures from a list only', () => {
  const asset = { externalResources: images('team-0-logo', 'tile', 'team-photo', 'steam-') };
  expect(picturesFromJson(asset)).toHaveLength(4);
  // 'steam-' contains 'team-' but does not begin with it, which shows that only the start of a
  // purpose counts. 'team-photo' goes as well, though it is no logo.
  expect(picturesFromJson(asset, { filterTeams: true })).toMatchObject([{ type: 'tile' }, { type: 'steam-' }]);
  expect(picturesFromJson({ externalResources: { image: { purpose: 'tile', cdnUrl: 'a' } } })).toEqual([]);
});

it('orders and names ratings as the authorities are configured', () => {
  bindFakeModelContext({ configuration: { supportedPCAuthorities: ['Board', 'Council'] } });
  const parentalRatings = [
    { mediaAuthority: 'COUNCIL', rating: '12', advisories: ['Fear'] },
    { mediaAuthority: 'Board' },
    { mediaAuthority: 'Board', rating: 'PG' },
  ];
  // 'COUNCIL' comes back in the configured spelling and moves behind Board, which is configured
  // first. The Board entry without a rating is dropped.
  expect(pcRatingsFromJson({ parentalRatings })).toEqual([
    { authority: 'Board', value: 'PG', minimumAge: -1, advisories: [] },
    { authority: 'Council', value: '12', minimumAge: -1, advisories: ['Fear'] },
  ]);
});

it('orders the ranges of all calls to action by start, and prefers the pictures made for them', () => {
  const cta = [
    { uid: 'a', externalResources: images('horizontal', 'cta'), relationAttributes: [shown(90), shown(10)] },
    {
      uid: 'b',
      title: 'Shop',
      duration: 20,
      genres: { ad: 'Advert' },
      externalResources: images('horizontal'),
      relationAttributes: shown(10),
    },
    { uid: 'never' },
  ];
  // Two ranges start at 10, and the one of 'a' stays ahead because 'a' comes first in the input.
  // 'a' keeps only its 'cta' picture, while 'b' has none and falls back to 'horizontal'. 'never'
  // has no relationAttributes, so it adds no range.
  const ranges = ctaRangesFromJson({ relations: { cta } });
  expect(ranges).toMatchObject([
    { ...shown(10), cta: { id: 'a', pictures: [{ type: 'cta' }] } },
    {
      ...shown(10),
      cta: { title: 'Shop', duration: 20, genres: [{ code: 'ad' }], pictures: [{ type: 'horizontal' }] },
    },
    shown(90),
  ]);
  // Both ranges of 'a' must hold the very same object, not equal copies, hence toBe.
  expect(ranges[2]?.cta).toBe(ranges[0]?.cta);
});

it('gives each team the logo of its position among the teams that can be read', () => {
  // The 7 cannot be read as a team and takes up no position, so Owls count as 0 and Foxes as 1,
  // although they stand at 1 and 2 in this list. Hares get position 2, for which there is no logo.
  const teams = [7, 'Owls', { name: 'Foxes', isHome: true }, 'Hares'];
  expect(metadataFromJson({ teams, externalResources: images('team-1-logo', 'team-0-logo') })).toMatchObject({
    sportsInfo: 'Owls, Foxes, Hares',
    teams: [
      { isHome: false, logo: { url: '/team-0-logo' } },
      { isHome: true, logo: { url: '/team-1-logo' } },
      { logo: null },
    ],
  });
});

it('describes a game, and does without what is missing or wrong', () => {
  const game = {
    description: 'Final',
    taxonomyTerms: { tags: { z: 'Zeal', a: 'Awe', none: '' } },
    externalMetadata: { IMDBGenres: ['Sport'], coppa: 1 },
    stadiumName: 'Arena',
    season: { content: '2030' },
    gameTime: '2030-01-01T20:00Z',
  };
  expect(sportMetadataFromJson(game)).toMatchObject({
    shortSynopsis: 'Final',
    tags: [{ code: 'z' }, { code: 'a' }],
    imdbGenres: ['Sport'],
    coppa: 1,
    stadiumName: 'Arena',
    season: '2030',
    gameTime: new Date('2030-01-01T20:00Z'),
  });
  // The season has to be a record with content, and a bare text where a list belongs gives an
  // empty list, not a list of one.
  const wrong = { season: '2030', gameTime: 'soon', teams: 'Owls', actors: 'Ann', externalMetadata: 1 };
  expect(sportMetadataFromJson(wrong)).toMatchObject({ season: '', gameTime: null, teams: [], actors: [], coppa: 0 });
});
