/*
 * Brings together what the television screen draws and what it can do. The tuner supplies the
 * channel, a replayed event if there is one, and the status; the steering supplies the state of
 * the player; the guide fills in the programme when the tuner has no event. From these come the
 * visibility of the buttons, the handlers and the operations, which are memoized into one
 * `Television`. Callbacks read the tuner and the steering when they are called, because a render
 * may lag behind a zap.
 */
import { useMemo, useRef } from 'react';
import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { ContentType } from '../../model/media/mediaTypes';
import { useAsyncCallback } from '../../ui/foundation/hooks/useAsyncCallback';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import type { ZapperParams } from '../../ui/frame/navigation/AppRouteParams';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { ports } from '../../ui/frame/ports';
import { NativeActions } from '../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../ui/kit/input/useNativeActionListener';
import { useAnyModalVisible } from '../../ui/kit/modal/useAnyModalVisible';
import { useRecordingButtonState } from '../browse/recording/useRecordingButtonState';
import type { PlaybackControlsVisibility } from '../player/controls/playerControls';
import { createPlaybackControlsVisibility, initialPlaybackControlsVisibility } from '../player/controls/playerControls';
import { usePlaybackSteering, useSteeringState } from '../player/controls/usePlaybackSteering';
import { useEnableFullScreenControlOnAppear, useFullScreenControl } from '../player/fullScreen/useFullScreenControl';
import { useTuner } from '../player/tune/useTuner';
import { useOverlayVisibility } from '../player/useOverlayVisibility';
import type { Television } from './Television';
import { createTelevisionHandlers } from './televisionHandlers';
import { useCurrentEvent } from './useCurrentEvent';

/** Turns the television on, for as long as its screen is in front. */
export function useTelevisionSet(params: ZapperParams | undefined, chooseLanguage: () => void): Television {
  const navigation = useNavigation();
  const { tuner, channels, loadingState, channel, event, status } = useTuner(params);
  // A replayed event is itself the programme, so the guide is then not followed: the hook gets no
  // channel and answers `undefined`.
  const airing = useCurrentEvent(event ? undefined : channel);
  const playedMedia = event ?? channel;
  // Both `null` and `undefined` become `undefined` here. Whoever needs to tell "none in the guide"
  // from "not known yet" must look at `airing`.
  const currentEvent = event ?? airing ?? undefined;

  const steering = usePlaybackSteering(mw.players.main);
  const paused = useSteeringState(steering, (playback) => playback.paused);
  const isRewinding = useSteeringState(steering, (playback) => playback.rewindSpeed !== 0);
  const limitations = useSteeringState(steering, (playback) => playback.limitations);
  const hasTracks = useSteeringState(steering, (playback) => playback.hasTracks);
  const canLeavePage = useSteeringState(steering, (playback) => playback.canLeavePage);

  const { isVisible, show, hide, setHidePrevented } = useOverlayVisibility(paused, isRewinding, useAnyModalVisible());
  const overlay = useMemo(
    () => ({ isVisible, show, hide, setHidePrevented }),
    [isVisible, show, hide, setHidePrevented],
  );

  useEnableFullScreenControlOnAppear();
  const { enabled: canBeFullScreen, fullScreenModeActive } = useFullScreenControl();
  const findProgramme = useFunction(async () => {
    const { channel: chosen, event: replayed } = tuner.getState();
    // For a moment after a zap, what is drawn belongs to the channel before.
    const isDrawn = currentEvent !== undefined && currentEvent.channelId === chosen?.id;
    // The replayed event goes first, then the drawn programme if its channel is still the chosen
    // one, and otherwise the catalog is asked. Example: after a zap from channel 'a' to 'b', a
    // programme of 'a' is still drawn, its channel id doesn't match, and the programme of 'b' is
    // fetched instead.
    return replayed ?? (isDrawn ? currentEvent : chosen && mw.catalog.getCurrentEvent(chosen));
  });
  const handlers = useMemo(
    () => createTelevisionHandlers({ tuner, steering, navigation, findProgramme, showOverlay: show, chooseLanguage }),
    [tuner, steering, navigation, findProgramme, show, chooseLanguage],
  );
  const recording = useRecordingButtonState(currentEvent);
  const recordWhatIsOn = async () => {
    const programme = await findProgramme();
    if (programme) await ports.record(programme);
  };
  // A failure ends in the log, so neither the button nor the remote control's key, which share
  // this callback, has to deal with a rejection.
  const { callback: recordHandler, isLoading: isRecordingChanging } = useAsyncCallback(() =>
    recordWhatIsOn().catch((error) => Log.error('TvScreen', 'What is on could not be recorded', error)),
  );
  useNativeActionListener(NativeActions.Record, recordHandler);
  // Here it means that the player has something to play, unlike the constant of the same name in
  // `findProgramme`, which is about the programme shown.
  const isDrawn = useSteeringState(steering, (playback) => playback.playedMedia !== undefined);
  const isTuned = status.isReady === true && isDrawn && !status.error;
  // The controls of the last tuned playback. It is a ref because writing it during the computation
  // below must not cause another render.
  const lastPlayback = useRef<PlaybackControlsVisibility>(initialPlaybackControlsVisibility);
  const playback = useMemo(() => {
    // An error is looked at before the tuning state, since a failed channel isn't tuned either and
    // would otherwise seem to be waiting for ever.
    if (status.error) return initialPlaybackControlsVisibility;
    // During a zap the earlier buttons stay, so that the bar doesn't lose and regain them.
    // Example: if restart was offered on the last channel it remains visible while the next one
    // loads, but pause gives way to the sign of waiting.
    if (!isTuned) return { ...lastPlayback.current, pausePlay: false, isWaiting: true };
    lastPlayback.current = {
      ...createPlaybackControlsVisibility(limitations, hasTracks, paused),
      restart: limitations.allowRestart === true,
      goToPreviousEvent: limitations.allowGoToPreviousEvent,
    };
    return lastPlayback.current;
  }, [status.error, isTuned, limitations, hasTracks, paused]);
  // Compared with `true` so that a missing programme gives `false` instead of `undefined`.
  const isUnbought = currentEvent?.isUnbought === true;
  // `undefined` counts as yes, because the programme is still being looked up or the tuner has
  // supplied it. Only `null`, the guide's answer that it has none, takes the button for more
  // information away.
  const mayHaveProgramme = airing !== null;
  const buttonsVisibility = useMemo(
    () => ({
      playback,
      recording,
      isRecordingChanging,
      moreInfo: mayHaveProgramme,
      ppvMoreInfo: isUnbought,
      pictureInPicture: canLeavePage && !status.error,
      fullscreen: canBeFullScreen && !fullScreenModeActive,
      backFromFullscreen: fullScreenModeActive,
    }),
    [
      playback,
      recording,
      isRecordingChanging,
      mayHaveProgramme,
      isUnbought,
      canLeavePage,
      status.error,
      canBeFullScreen,
      fullScreenModeActive,
    ],
  );

  // Depends on the tuner and the steering alone, so these functions keep their identity while
  // channels and programmes change. That is why they ask for the state when called instead of
  // closing over values from the render.
  const operations = useMemo(
    (): Pick<
      Television,
      'updateCurrentChannel' | 'isInPast' | 'zap' | 'endZap' | 'anticipate' | 'retry' | 'moveTo' | 'onChoice'
    > => ({
      updateCurrentChannel(chosen) {
        boProxy.reporter.notifyUIEvent(UIEvent.DirectTune, chosen);
        // The choice is made before the status is read, so the block checked below is the one that
        // remains after it. A choice that leaves no block in the status doesn't go through
        // `goToLive` here.
        tuner.choose(chosen);
        // It was on already: the viewer has wound back into a locked programme, and wants out of it.
        if (tuner.getState().status.block?.blocked) tuner.goToLive();
      },
      isInPast() {
        const { channel: chosen, event: replayed } = tuner.getState();
        const { contentType, playedMedia: played } = steering.getState();
        // Besides a replayed event, a channel played as NPLTV counts as past, but only if the
        // player has the chosen channel. The comparison of ids keeps a playback of another channel
        // from answering for this one.
        return replayed !== undefined || (contentType === ContentType.NPLTV && played?.id === chosen?.id);
      },
      zap: (step, isRepeat) => tuner.zap(step, isRepeat),
      endZap: () => tuner.releaseKey(),
      anticipate: (next) => tuner.anticipate(next),
      retry: () => tuner.retry(),
      moveTo: (viewId) => tuner.moveTo(viewId),
      // The listener is called at each change of the tuner's state, not just when another channel
      // is chosen, so it can get the same channel several times. The return value is what
      // `tuner.on` gives.
      onChoice: (listener) =>
        tuner.on('change', () => {
          const { channel: chosen } = tuner.getState();
          if (chosen) listener(chosen);
        }),
    }),
    [tuner, steering],
  );

  // Keeps the same `Television` from one render to the next until one of its parts changes, so
  // that effects and memos that depend on it don't run needlessly.
  return useMemo(
    () => ({
      channels,
      loadingState,
      currentChannel: channel,
      currentEvent,
      playedMedia,
      status,
      steering,
      buttonsVisibility,
      handlers: { ...handlers, recordHandler },
      overlay,
      ...operations,
    }),
    [
      channels,
      loadingState,
      channel,
      currentEvent,
      playedMedia,
      status,
      steering,
      buttonsVisibility,
      handlers,
      recordHandler,
      overlay,
      operations,
    ],
  );
}
