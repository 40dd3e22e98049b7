import { Log } from '../core/log';
import { appConfig } from '../platform/appConfig';
import type { NativePlaybackEvent, TrackList } from '../platform/nativePlayer';
import { errorFromReport } from './nativeFailures';
import type { PlaybackController } from './PlaybackController';
import { PlayerEvent } from './playerEvents';

/** An event without its payload is ignored. */
export function routeNativeEvent(event: NativePlaybackEvent, controller: PlaybackController): void {
  const { media } = controller;
  switch (event.eventType) {
    case 'positionChanged':
      if (event.positionChanged) controller.positionChanged(event.positionChanged);
      return;
    case 'ready':
      if (event.ready && controller.validateUrl(event.ready.url)) controller.notify(PlayerEvent.Ready, event.ready);
      return;
    case 'stopped':
      if (event.stopped && controller.validateUrl(event.stopped.url)) controller.onStopped();
      return;
    case 'error':
      if (event.error) void controller.onError(errorFromReport(event.error));
      return;
    case 'buffering':
      if (event.buffering) controller.notify(PlayerEvent.Buffering, event.buffering);
      return;
    case 'buffered':
      if (event.buffered) controller.notify(PlayerEvent.Buffered, event.buffered);
      return;
    case 'beginOfContent':
      if (event.beginOfContent) controller.notify(PlayerEvent.BeginOfContent, { ...event.beginOfContent, media });
      return;
    case 'endOfContent':
      if (event.endOfContent) controller.notify(PlayerEvent.EndOfContent, { ...event.endOfContent, media });
      return;
    case 'audioEnabled':
      if (event.audioEnabled) controller.notify(PlayerEvent.AudioEnabled, event.audioEnabled);
      return;
    case 'audioLanguagesChanged':
      if (event.audioLanguagesChanged)
        controller.notify(PlayerEvent.AudioLanguagesChanged, event.audioLanguagesChanged);
      return;
    case 'subtitlesChanged': {
      const list = event.subtitlesChanged?.subtitleLanguageList;
      if (list) controller.notify(PlayerEvent.SubtitlesChanged, { subtitleLanguageList: keepNamedTracks(list) });
      return;
    }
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
    case 'parametersChanged':
    case 'playRateChanged':
    case 'audioMutedChanged':
    case 'volumeChanged': {
      const change = event[event.eventType];
      if (change) controller.parametersChanged(change);
      return;
    }
    default:
      Log.info('Player', 'handleEvent: event not supported:', event.eventType);
  }
}

function keepNamedTracks(list: TrackList): TrackList {
  if (appConfig.displayCCWithNoLanguage) return list;
  const tracks = list.tracks.filter(({ language }) => language);
  const current = list.tracks[list.currentTrack];
  return { tracks, currentTrack: current ? tracks.indexOf(current) : -1 };
}
