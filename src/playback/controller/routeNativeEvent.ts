import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { appConfig } from '../../platform/appConfig';
import type { NativePlaybackEvent, TrackList } from '../../platform/nativePlayer';
import { PlayerEvent } from '../playerEvents';
import type { PlaybackController } from './PlaybackController';

const TAG = 'Player';

/** An event without its payload is ignored. */
export function routeNativeEvent(event: NativePlaybackEvent, controller: PlaybackController): void {
  switch (event.eventType) {
    case 'positionChanged':
      if (event.positionChanged) controller.positionChanged(event.positionChanged);
      return;
    case 'ready':
      if (event.ready && event.ready.url === controller.stream.url) controller.notify(PlayerEvent.Ready, event.ready);
      return;
    case 'stopped':
      if (event.stopped && event.stopped.url === controller.stream.url) controller.onStopped(event.stopped);
      return;
    case 'error':
      if (event.error) void controller.onError({ ...event.error, error: toErrorNumber(event.error.error) });
      return;
    case 'beginOfContent':
      if (event.beginOfContent) controller.onBeginOfContent(event.beginOfContent);
      return;
    case 'endOfContent':
      if (event.endOfContent) controller.onEndOfContent(event.endOfContent);
      return;
    case 'audioLanguagesChanged':
      if (event.audioLanguagesChanged) controller.tracks.onAudioLanguagesChanged(event.audioLanguagesChanged);
      return;
    case 'subtitlesChanged': {
      const list = event.subtitlesChanged?.subtitleLanguageList;
      if (list) controller.tracks.onSubtitlesChanged({ subtitleLanguageList: keepNamedTracks(list) });
      return;
    }
    case 'visualSeekSupported':
      controller.position.onVisualSeekSupported(event.visualSeekSupported?.supported ?? false);
      return;
    case 'parametersChanged':
    case 'playRateChanged':
    case 'audioMutedChanged':
    case 'volumeChanged': {
      const report = event.parametersChanged ?? event.playRateChanged ?? event.audioMutedChanged ?? event.volumeChanged;
      if (report) controller.position.onParametersChanged(report);
      else Log.warn(TAG, 'playbackParameters is not valid:', event.eventType);
      return;
    }
    default:
      passOn(event, controller);
  }
}

/** These change nothing in a controller. */
function passOn(event: NativePlaybackEvent, controller: PlaybackController): void {
  switch (event.eventType) {
    case 'buffering':
      if (event.buffering) controller.notify(PlayerEvent.Buffering, event.buffering);
      return;
    case 'buffered':
      if (event.buffered) controller.notify(PlayerEvent.Buffered, event.buffered);
      return;
    case 'audioEnabled':
      if (event.audioEnabled) controller.notify(PlayerEvent.AudioEnabled, event.audioEnabled);
      return;
    case 'videoResolutionsChanged':
      if (event.videoResolutionsChanged)
        controller.notify(PlayerEvent.VideoResolutionsChanged, event.videoResolutionsChanged);
      return;
    case 'drmKeySet':
      if (event.drmKeySet) controller.notify(PlayerEvent.DrmKeySet, event.drmKeySet);
      return;
    case 'bitrateChanged':
      if (event.bitrateChanged) controller.notify(PlayerEvent.BitrateChanged, event.bitrateChanged);
      return;
    default:
      Log.info(TAG, 'handleEvent: event not supported:', event.eventType);
  }
}

function toErrorNumber(error: number | string | undefined): number {
  const number = error === '' ? Number.NaN : Number(error ?? Number.NaN);
  return Number.isNaN(number) ? MWErrorType.NativePlayerUnknownError : number;
}

function keepNamedTracks(list: TrackList): TrackList {
  if (appConfig.displayCCWithNoLanguage) return list;
  const tracks = list.tracks.filter(({ language }) => language);
  const current = list.tracks[list.currentTrack];
  return { tracks, currentTrack: current ? tracks.indexOf(current) : -1 };
}
