import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { PlayerReport, ReportedPlaybackState } from '../../backoffice/core/RootReporter';
import { MWErrorType } from '../../core/errorTypes';
import { ChannelObject } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType, PlaybackStopReason } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { PlayerError } from '../../playback/PlayerError';
import { PlayerEvent } from '../../playback/playerEvents';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { AbstractReporter } from '../AbstractReporter';
import { RootReportersManager } from '../RootReportersManager';
import { KvoPlaybackHandler } from './KvoPlaybackHandler';
import type { KvoPlaybackReport } from './kvoProtocol';
import { KvoEventType } from './kvoProtocol';

const { Initialize, Ready, StopRequested, Stopped, MediaUpdate, ParametersChanged, VideoResolutionsChanged } =
  PlayerEvent;

const channel = new ChannelObject('one', 'One', '', 1);
const film = new TitleObject('film', 'Film');
const programme = (id: string, startHour: number) =>
  new EventObject(id, '', new TitleObject(id, id.toUpperCase()), new Date(2031, 2, 4, startHour), undefined, 'one');

let reports: KvoPlaybackReport[];
let handler: KvoPlaybackHandler;
let root: RootReportersManager;

function notify(media: MediaObject, name: PlayerEvent, payload: unknown = {}, isPreview = false): void {
  const contentType = media === channel ? ContentType.LIVE : ContentType.VOD;
  const state = { media, contentType, isPreview } as ReportedPlaybackState;
  root.handlePlayerEvent({ name, payload } as PlayerReport, state);
}
const stop = (media: MediaObject, reason = PlaybackStopReason.UserAction) => {
  notify(media, StopRequested, { reason });
  notify(media, Stopped);
};
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);
const tell = () =>
  reports.splice(0).map(({ event, tmsID, playbackDur }) => [event, tmsID, playbackDur].join(' ').trim());

beforeEach(() => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  bindFakeMiddleware({ catalog: { getChannelById: (id) => (id === channel.id ? channel : undefined) } });
  reports = [];
  handler = new KvoPlaybackHandler((report) => reports.push(report));
  class Reporter extends AbstractReporter {
    override handleViewing = handler.handleViewing.bind(handler);
    override handlePlayerEvent = handler.handlePlayerEvent.bind(handler);
  }
  root = new RootReportersManager([new Reporter('reporter')]);
});

it('tells of a channel programme by programme', () => {
  notify(channel, Initialize);
  notify(channel, MediaUpdate, { event: programme('news', 20) });
  notify(channel, Ready);
  pass(7);
  notify(channel, MediaUpdate, { event: programme('news', 20) });
  pass(3);
  notify(channel, MediaUpdate, { event: programme('film', 21) });
  pass(5);
  stop(channel);
  expect(reports[0]).toEqual({
    eventType: KvoEventType.LiveTV,
    event: 'PSA',
    stationID: 'One',
    tmsID: 'news',
    tmsTitle: 'NEWS',
    tmsDate: '20310304',
    airDate: new Date(2031, 2, 4, 20).getTime(),
  });
  expect(tell()).toEqual(['PSA news', 'PS news 10', 'AT film', 'PSA film', 'PS film 5']);
});

it('counts no pause, and goes on counting after a move', () => {
  notify(film, Initialize);
  notify(film, Ready);
  pass(30);
  notify(film, ParametersChanged, { playRate: 0 });
  pass(10);
  notify(film, ParametersChanged, { position: 600 });
  pass(1);
  notify(film, ParametersChanged, { playRate: 1 });
  pass(15);
  notify(film, ParametersChanged, { playRate: 1 });
  notify(film, ParametersChanged, { position: 60 });
  pass(5);
  stop(film);
  expect(tell()).toEqual(['PSA film', 'PS film 50']);
});

it('tells of a failure once, and of what was left before its first picture', () => {
  const error = new PlayerError(MWErrorType.PlaybackSourceError);
  notify(film, Initialize);
  notify(film, PlayerEvent.Error, error);
  notify(film, StopRequested, { reason: PlaybackStopReason.Error, error });
  notify(film, Stopped);
  expect(reports[0]?.playbackErrorCode).toBe(MWErrorType.PlaybackSourceError);
  notify(channel, Initialize);
  notify(channel, MediaUpdate, { event: programme('news', 20) });
  notify(channel, ParametersChanged, { playRate: 1 });
  pass(8);
  stop(channel);
  expect(tell()).toEqual(['PF film 0', 'PS news 0']);
});

it('begins with the end of a preview, and ends when it is one again', () => {
  const switchTo = (isPreview: boolean) => notify(channel, PlayerEvent.PlayerViewSwitched, 1, isPreview);
  notify(channel, Initialize, {}, true);
  notify(channel, MediaUpdate, { event: programme('news', 20) }, true);
  notify(channel, Ready, {}, true);
  pass(60);
  switchTo(false);
  pass(4);
  switchTo(true);
  pass(60);
  notify(channel, StopRequested, { reason: PlaybackStopReason.UserAction }, true);
  expect(tell()).toEqual(['PSA news', 'PS news 4']);
});

it('knows a channel that the viewer has named from one that they pass', () => {
  const other = new ChannelObject('two', 'Two', '', 2);
  handler.handleDirectTune(channel);
  notify(channel, Initialize);
  notify(channel, Ready);
  handler.handleDirectTune(channel);
  stop(channel);
  handler.handleDirectTune(other);
  notify(channel, Initialize);
  notify(channel, Ready);
  expect(tell()).toEqual(['DC', 'PSA', 'DC', 'PS  0', 'PSA']);
});

it('tells how large the picture was at first, and at best within 45 seconds', () => {
  const videoResolutions = [0, 640, 1280, 1920].map((width) => ({ width, height: (width / 16) * 9 }));
  const show = (currentResolution: number) =>
    notify(film, VideoResolutionsChanged, { videoResolutionList: { videoResolutions, currentResolution } });
  notify(film, Initialize);
  notify(film, Ready);
  for (const [resolution, seconds] of [
    [0, 5],
    [1, 3],
    [2, 1],
    [1, 41],
    [3, 1],
  ] as const) {
    show(resolution);
    pass(seconds);
  }
  stop(film);
  expect(reports[1]).toMatchObject({ startProfile: '640x360', highestProfile: '1280x720', profileSwitchTime: 3000 });
});
