// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import type { MediaObject } from '../../../model/media/MediaObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { render, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useSeasonRows } from './useSeasonRows';

vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isBigScreen: false }));

const onPress = () => {};

function Episodes({ playing }: { readonly playing: ReturnType<typeof numberedEpisode> }) {
  const memory = { current: undefined };
  const { rows } = useSeasonRows({ media: playing, memory }, onPress);
  return rows.map((row) => row.items.map((episode: MediaObject, index) => row.renderItem(episode, index)));
}

it('tells a finger what happens in each episode, but not in those that are locked', async () => {
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  const episodes = [1, 2].map((number) => {
    const episode = numberedEpisode(1, number);
    Object.assign(episode.metadata, { mediumSynopsis: `Story ${number}` });
    episode.isBlocked = () => number === 2;
    return episode;
  });
  bindServices({
    configuration: {},
    customer: {},
    catalog: serviceWith({
      getLastViewedEpisodes: async () => [],
      getPictureUrl: () => '',
      getSeriesSeasonsById: async () => [],
      getSeasonEpisodesById: (_id: string, { pageSize }: { readonly pageSize: number }) =>
        createAsyncIteratorFromArray(episodes, pageSize),
    }),
  });
  render(<Episodes playing={numberedEpisode(1, 1)} />);
  expect(await screen.findByText('Story 1')).toBeTruthy();
  expect(screen.queryByText('Story 2')).toBeNull();
});
