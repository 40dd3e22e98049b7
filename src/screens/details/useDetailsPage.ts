import { useMemo } from 'react';
import type { MediaObject } from '../../model/media/MediaObject';
import { NONE } from '../../model/media/none';
import { isBigScreen } from '../../platform/flags';
import { ContentLocation } from '../../playback/playerEvents';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import type { MediaDetailParams } from '../../ui/frame/navigation/AppRouteParams';
import { openMediaDetails } from '../../ui/frame/navigation/destinations';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import type { PlayChoice } from '../../ui/frame/PlayRequest';
import { MissingEntitlementHandling } from '../../ui/frame/PlayRequest';
import { usePlayerLauncher } from '../../ui/frame/usePlayerLauncher';
import { chooseSource } from '../browse/popups/chooseSource';
import { openMedia } from '../browse/tiles/openMedia';
import { useItemOpener } from '../browse/tiles/useItemOpener';
import type { DetailsData } from './Details';
import { findSources } from './episodes/findSources';
import type { ListedEpisode } from './episodes/SeriesEpisodes';
import { createRelatedRow, createTrailersRow } from './extras/extrasRows';
import { findSeriesOpener } from './findSeriesOpener';
import { preferDownload } from './preferDownload';

const { OpenMediaDetails, OnlyOpenMediaDetails } = MissingEntitlementHandling;
const missingEntitlementHandling = isBigScreen ? OnlyOpenMediaDetails : OpenMediaDetails;

export interface DetailsPageProps {
  readonly media: MediaObject;
  readonly data: DetailsData;
  readonly params: MediaDetailParams;
}

/**
 * What a page does and shows in each of its forms. A row without items is missing. Of `episodes`, which the page lists,
 * it shows the trailers too.
 */
export function useDetailsPage(
  { media, data: { recommendations }, params }: DetailsPageProps,
  episodes: readonly ListedEpisode[] = NONE,
) {
  const navigation = useNavigation();
  const launch = usePlayerLauncher();
  const { openItem, popup } = useItemOpener();
  const { contentLocation } = params;
  const play = useFunction((choice: PlayChoice) => launch({ ...preferDownload(choice), contentLocation }));
  const playTrailer = useFunction((trailer: MediaObject) => play({ media: trailer }));
  const openDetails = useFunction((item: MediaObject) => {
    void openItem(item, () => openMedia(navigation, item, { contentLocation: ContentLocation.Recommendations }));
  });
  const watchEpisode = async (episode: ListedEpisode) => {
    const sources = findSources(episode);
    if (sources.length === 0) return play({ media: episode, missingEntitlementHandling });
    const source = await chooseSource(sources);
    if (source) openMediaDetails(navigation, source, contentLocation);
  };
  const pressEpisode = useFunction((episode: ListedEpisode) => void openItem(episode, () => watchEpisode(episode)));
  const openSeries = findSeriesOpener(navigation, media, contentLocation);
  const goBack = useFunction(() => navigation.goBack());
  const trailers = useMemo(() => createTrailersRow([media, ...episodes], playTrailer), [media, episodes, playTrailer]);
  const related = useMemo(() => createRelatedRow(recommendations, openDetails), [recommendations, openDetails]);
  return { play, pressEpisode, openDetails, goBack, openSeries, trailers, related, popup };
}
