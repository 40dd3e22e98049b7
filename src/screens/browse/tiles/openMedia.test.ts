// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { ComponentType } from '../../../cms/componentTypes';
import { AppRoutes } from '../../../core/AppRoutes';
import { MWErrorType } from '../../../core/errorTypes';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState, SeriesType, TitleType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { PreviewObject } from '../../../model/media/PreviewObject';
import { ContentObject } from '../../../model/media/productBased/ContentObject';
import { ReelObject } from '../../../model/media/ReelObject';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, liveEventOf, recordingOf } from '../../../testing/mediaRecords';
import { componentOf } from '../../../testing/pageRecords';
import { renderHook, waitFor } from '../../../testing/render';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { ViewMode } from '../../../ui/frame/navigation/ViewMode';
import { registerPorts } from '../../../ui/frame/ports';
import { registerScreens } from '../../../ui/frame/screenTable';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { chooseSource } from '../popups/chooseSource';
import { openMedia } from './openMedia';
import { useAiring } from './useAiring';

vi.mock('../popups/chooseSource', { spy: true });

const play = vi.fn(async (_request: { readonly media?: MediaObject }) => {});
const opened: [route: string, params: object][] = [];
const dispatch = ({ payload }: { readonly payload: { readonly name: string; readonly params: object } }) =>
  opened.push([payload.name, payload.params]);
const navigation = { dispatch, getParent: () => undefined, getState: () => undefined } as unknown as AppNavigation;

const top = { contentLocation: 'Top films' };
const film = new TitleObject('film');
const airing = airingOf(film, new Date(100), new Date(200));
const channel = new ChannelObject('one', 'One', 'One', 1);
const preview = new PreviewObject('preview');
const season = new SeriesObject('season', 'Season 2', new BaseMetadata(), SeriesType.Season, 2);

beforeEach(() => {
  opened.length = 0;
  play.mockClear();
  registerPorts({ play: async () => play });
  bindFakeModelContext({ nowMs: () => 150 });
});

test.each<{ media: MediaObject; route: AppRoutes; params: object }>([
  { media: film, route: AppRoutes.MediaDetail, params: { mediaId: 'film', mediaType: 'Title' } },
  { media: channel, route: AppRoutes.ChannelDetail, params: { mediaId: 'one' } },
  { media: recordingOf({ event: airing }), route: AppRoutes.MediaDetail, params: { mediaId: 'event' } },
  {
    media: new RecordingObject('folder', RecordingType.Series, 'Harbour'),
    route: AppRoutes.RecordingsFolder,
    params: { seriesRecording: expect.objectContaining({ id: 'folder' }), status: 'Recorded' },
  },
  {
    media: Object.assign(season, { parentSeriesId: 'harbour' }),
    route: AppRoutes.MediaDetail,
    params: { mediaId: 'harbour', mediaType: 'Series', selectedSeasonId: 'season' },
  },
  {
    media: Object.assign(new TitleObject('show', 'Show', TitleType.EPG), { events: [airing] }),
    route: AppRoutes.MediaDetail,
    params: { mediaId: 'event', mediaType: 'Event' },
  },
  {
    media: new ReelObject({ id: 'reel', name: 'First look', metadata: new BaseMetadata(), preview }),
    route: AppRoutes.Reel,
    params: { id: 'reel' },
  },
])('a press on $media opens $route', async ({ media, route, params }) => {
  const screen = zorvanLazy(async () => () => null);
  const { MediaDetail, ChannelDetail, RecordingsFolder, Reel } = AppRoutes;
  registerScreens({ [MediaDetail]: screen, [ChannelDetail]: screen, [RecordingsFolder]: screen, [Reel]: screen });
  await openMedia(navigation, media, top);
  expect(opened).toEqual([[route, expect.objectContaining(params)]]);

  if (media !== film) return;
  await openMedia(navigation, film, { ...top, isPlayedDirectly: true });
  expect(play).toHaveBeenCalledOnce();
});

test('what is on demand and on a channel offers both', async () => {
  registerScreens({ [AppRoutes.MediaDetail]: zorvanLazy(async () => () => null) });
  const both = new TitleObject('both', 'Both', TitleType.EPG);
  Object.assign(both, { contents: [new ContentObject('film', [], EntitlementState.Entitled)], events: [airing] });
  vi.mocked(chooseSource).mockImplementationOnce(async ([first]) => first);
  await openMedia(navigation, both, top);
  expect(chooseSource).toHaveBeenLastCalledWith([both, airing]);
  expect(opened).toEqual([[AppRoutes.MediaDetail, expect.objectContaining({ mediaId: 'both', mediaType: 'Title' })]]);
});

test('the tile of a programme that has ended opens the channel whose next one it shows', async () => {
  registerScreens({ [AppRoutes.ChannelDetail]: zorvanLazy(async () => () => null) });
  bindFakeModelContext({ nowMs: () => 250 });
  bindFakeMiddleware({ catalog: { getChannelById: () => channel } });
  await openMedia(navigation, airing, { ...top, isOnNow: true });
  expect(opened).toEqual([[AppRoutes.ChannelDetail, expect.objectContaining({ mediaId: 'one' })]]);
});

test('a channel in a row of what the channels show opens the programme that is on', async () => {
  registerScreens({ [AppRoutes.MediaDetail]: zorvanLazy(async () => () => null) });
  bindFakeMiddleware({ catalog: { getChannelById: () => channel, getCurrentEvent: async () => airing } });
  const row = componentOf('On the channels', ComponentType.SwimlaneChannels);
  const { result } = renderHook(() => useAiring(channel, false));
  await waitFor(() => expect(result.current.event).toBe(airing));
  await openMedia(navigation, channel, { ...top, component: row });
  expect(opened).toEqual([[AppRoutes.MediaDetail, expect.objectContaining({ mediaId: 'event' })]]);
});

test('a channel in a row that plays at once opens the television', async () => {
  registerScreens({ [AppRoutes.ChannelDetail]: zorvanLazy(async () => () => null) });
  await openMedia(navigation, channel, { ...top, isPlayedDirectly: true });
  expect(opened).toEqual([[AppRoutes.Zapper, { channelId: 'one', viewMode: ViewMode.OneChannelEpg, ...top }]]);
});

test('without a screen that tells about it, an item plays', async () => {
  registerScreens();
  await openMedia(navigation, film, top);
  expect(play.mock.lastCall?.[0].media).toBe(film);
  await openMedia(navigation, Object.assign(airing, { channelId: 'one' }), top);
  expect(opened).toEqual([[AppRoutes.Zapper, { channelId: 'one', viewMode: ViewMode.OneChannelEpg, ...top }]]);
  await expect(openMedia(navigation, liveEventOf(), top)).rejects.toMatchObject({ type: MWErrorType.NotSupported });
});

test.each(['OsSdk', 'Top films'])('only a row of the operator’s applications leads to them: %s', async (row) => {
  registerScreens({ [AppRoutes.MediaDetail]: zorvanLazy(async () => () => null) });
  await openMedia(navigation, film, { ...top, isPlayedDirectly: true, component: componentOf(row) });
  expect(play.mock.lastCall?.[0]).toMatchObject({ directly: true, opensLink: row === 'OsSdk' });
});
