/*
 * Builds a fixed set of one-minute titles: three films, and a series with two seasons and five
 * episodes. The uids are constant or derived from a parent's uid, and only the year comes from the
 * caller. Other code may refer to these uids, as SPECIAL_CHANNELS does to film-short, so renaming
 * one breaks its link.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Text } from '../language';
import { text } from '../language';
import type { Episode, Film, Season, Series } from './assets';

/** Films that can be watched to their end in a minute, one for each way of streaming. The same under every seed. */
export function shortFilms(year: number): Film[] {
  // The const assertion keeps genre and type as literals. Widened to string, genre would no longer
  // fit Film.
  const common = { type: Vrx8AssetType.Movie, year, rating: 'All', genre: 'drama', durationS: 60 } as const;
  return [
    {
      ...common,
      uid: 'film-short',
      title: text('One Minute of Quiet', 'דקה של שקט'),
      synopsis: text('A whole town holds its breath.', 'עיירה שלמה עוצרת את נשימתה.'),
    },
    {
      ...common,
      uid: 'film-protected',
      title: text('Under Lock and Key', 'על מנעול ובריח'),
      synopsis: text('A locksmith meets her own first door.', 'מנעולנית פוגשת את הדלת הראשונה שלה.'),
      isProtected: true,
    },
    {
      ...common,
      uid: 'film-with-ads',
      title: text('A Word from Our Sponsors', 'מילה מנותני החסות'),
      synopsis: text('An announcer never gets to finish.', 'קריין לא מצליח לסיים אף משפט.'),
      hasAds: true,
    },
  ];
}

/**
 * Parents are made before children, because each child holds its parent object: an episode reaches
 * the series through season.series, the path findMoreLikeThis climbs.
 */
export function shortSeries(year: number): { series: Series; seasons: Season[]; episodes: Episode[] } {
  const common = {
    year,
    rating: 'All',
    genre: 'comedy',
    synopsis: text('Three stories, none longer than a kettle takes.', 'שלושה סיפורים, קצרים מרתיחה של קומקום.'),
  } as const;
  const series: Series = {
    ...common,
    type: Vrx8AssetType.Series,
    uid: 'series-short',
    title: text('Briefly', 'בקיצור'),
  };
  const createSeason = (number: number): Season => ({
    ...common,
    type: Vrx8AssetType.Season,
    uid: `${series.uid}-s${number}`,
    title: text(`Season ${number}`, `עונה ${number}`),
    number,
    series,
  });
  // Numbers restart at 1 in each season, and the season's uid keeps them apart: Morning is
  // series-short-s1-e1 and Spring is series-short-s2-e1.
  const createEpisodes = (season: Season, titles: readonly Text[]) =>
    titles.map(
      (title, index): Episode => ({
        ...common,
        type: Vrx8AssetType.Episode,
        uid: `${season.uid}-e${index + 1}`,
        title,
        durationS: 60,
        number: index + 1,
        season,
      }),
    );
  const first = createSeason(1);
  const second = createSeason(2);
  const episodes = [
    ...createEpisodes(first, [text('Morning', 'בוקר'), text('Noon', 'צהריים'), text('Night', 'לילה')]),
    ...createEpisodes(second, [text('Spring', 'אביב'), text('Autumn', 'סתיו')]),
  ];
  return { series, seasons: [first, second], episodes };
}
