import { useMemo } from 'react';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleType } from '../../model/media/mediaTypes';
import type { TitleObject } from '../../model/media/TitleObject';
import { ContentLocation } from '../../playback/playerEvents';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import type { MediaDetailParams } from '../../ui/frame/navigation/AppRouteParams';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import type { LaunchRequest } from '../../ui/frame/PlayRequest';
import { usePlayerLauncher } from '../../ui/frame/usePlayerLauncher';
import { openMedia } from '../browse/tiles/openMedia';
import { useItemOpener } from '../browse/tiles/useItemOpener';
import type { DetailsData } from './Details';
import { createCastRow, createRelatedRow, createTrailersRow } from './extras/extrasRows';

export interface DetailsPageProps {
  readonly media: MediaObject;
  readonly data: DetailsData;
  readonly params: MediaDetailParams;
}

/** What a page does and shows in both of its forms. A row without items is missing. */
export function useDetailsPage({ media, data: { recommendations }, params }: DetailsPageProps) {
  const navigation = useNavigation();
  const launch = usePlayerLauncher();
  const { openItem, popup } = useItemOpener();
  const { contentLocation = ContentLocation.Other } = params;
  const play = useFunction((request: LaunchRequest) => launch({ contentLocation, ...request }));
  const playTrailer = useFunction((trailer: MediaObject) => play({ media: trailer }));
  const openDetails = useFunction((item: MediaObject) => {
    void openItem(item, () => openMedia(navigation, item, { contentLocation: ContentLocation.Recommendations }));
  });
  const pressEpisode = useFunction((episode: TitleObject) => {
    // What was only aired is chosen among its showings.
    if (episode.type === TitleType.EPG) openDetails(episode);
    else play({ media: episode });
  });
  const cast = useMemo(() => createCastRow(media), [media]);
  const trailers = useMemo(() => createTrailersRow(media, playTrailer), [media, playTrailer]);
  const related = useMemo(() => createRelatedRow(recommendations, openDetails), [recommendations, openDetails]);
  return { play, pressEpisode, openDetails, cast, trailers, related, popup };
}
