import { useEffect, useMemo, useState } from 'react';
import { loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import type { CastDevice, CastSender, CastTracks } from '../../../platform/cast';
import type { Track } from '../../../platform/nativePlayer';
import { platformServices } from '../../../platform/platformServices';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import { ChromecastButton } from './ChromecastButton';
import type { ChromecastMoreActionsPopupProps } from './ChromecastMoreActionsPopup';
import { ChromecastParentalPopup } from './ChromecastParentalPopup';
import { ChromecastStatusBar } from './ChromecastStatusBar';
import { createCastCommands } from './castCommands';
import { useCast } from './castLink';
import { DeviceSelectionPopup } from './DeviceSelectionPopup';

const TAG = 'ChromecastController';

const { Disconnected, Connecting, MediaConnecting, MediaConnected } = ChromecastConnectionState;

const ChromecastMoreActionsPopup = zorvanExtra<ChromecastMoreActionsPopupProps>(
  async () => (await import('./ChromecastMoreActionsPopup')).ChromecastMoreActionsPopup,
);
const ChromecastRemoteControl = zorvanExtra(
  async () => (await import('./ChromecastRemoteControl')).ChromecastRemoteControl,
);
const LanguageSelectionPopup = zorvanExtra(
  async () => (await import('../LanguageSelectionPopup')).LanguageSelectionPopup,
);

interface TrackChoice {
  readonly tracks: readonly Track[];
  readonly selected?: Track;
}

const NO_TRACKS: TrackChoice = { tracks: [] };

/** Without a word about the present track, the last one holds. */
function follow({ selected }: TrackChoice, { tracks = [], currentTrack }: CastTracks): TrackChoice {
  const { id } = currentTrack ?? selected ?? {};
  return { tracks, selected: tracks.find((track) => track.id === id) };
}

export interface ChromecastControllerProps {
  /** Nothing else stands at the screen's lower edge. The popups show in any case. */
  readonly hasRoom: boolean;
}

/** Everything by which the viewer steers the receivers. */
export function ChromecastController(props: ChromecastControllerProps) {
  const { cast } = platformServices;
  return cast ? <Controls {...props} sender={cast} /> : null;
}

function Controls({ hasRoom, sender }: ChromecastControllerProps & { readonly sender: CastSender }) {
  const { t } = useTranslation();
  const context = useCast();
  const { connectionState, availableDevices, currentDevice, media } = context;
  const { current } = connectionState;
  const [connectingName, setConnectingName] = useState<string>();
  const [volume, setVolume] = useState(0);
  const [audio, setAudio] = useState(NO_TRACKS);
  const [subtitles, setSubtitles] = useState(NO_TRACKS);
  const [isBlocked, setIsBlocked] = useState(false);
  const [popup, setPopup] = useState<'languages' | 'parental'>();
  const closePopup = () => setPopup(undefined);
  const commands = useMemo(
    () => createCastCommands(sender, context.stopCastingMedia),
    [sender, context.stopCastingMedia],
  );

  const { events } = sender;
  useEventListener('VolumeChanged', (change) => setVolume(change.volume), events);
  useEventListener('AudioLanguagesChanged', (change) => setAudio((former) => follow(former, change)), events);
  useEventListener('SubtitlesChanged', (change) => setSubtitles((former) => follow(former, change)), events);
  const onBlocked = ({ blocked }: { readonly blocked: boolean }) => {
    Log.info(TAG, 'Playback blocked by parental control. blocked:', blocked);
    setIsBlocked(blocked);
  };
  useEventListener('MediaPlaybackBlocked', onBlocked, events);
  const logFailure = (error: unknown) => Log.warn(TAG, 'The receiver refused', error);
  const askForVolume = useFunction(() => void sender.getVolume().then(setVolume, logFailure));
  const deviceId = currentDevice?.id;
  useEffect(() => {
    if (deviceId) askForVolume();
  }, [deviceId, askForVolume]);

  const connect = (device: CastDevice) => {
    context.hideDeviceListPopup();
    setConnectingName(device.name);
    sender.connectDevice(device.id).catch((error: unknown) => {
      Log.error(TAG, 'Cannot connect to device:', device.id, error);
      setConnectingName(undefined);
    });
  };
  const disconnect = () => {
    context.hideDisconnectPopup();
    setConnectingName(undefined);
    sender
      .disconnectAllDevices()
      .catch((error: unknown) => Log.error(TAG, 'Cannot disconnect device:', currentDevice?.id, error));
  };
  const unblock = async () => {
    // The receiver knows what it plays. Here a channel is never locked, whatever is on.
    const { authorizeAdult } = await loadCode(import('../../profiles/parental/authorizeAdult'));
    if (!(await authorizeAdult())) return;
    await sender.unblockPC();
    setIsBlocked(false);
  };

  const deviceName = connectingName ?? currentDevice?.name;
  const isOnItsWay = current === Connecting || current === MediaConnecting;
  return (
    <>
      {context.isDeviceListPopupVisible && (
        <DeviceSelectionPopup
          devices={availableDevices}
          onDeviceChanged={connect}
          onClose={() => {
            context.clearCastAfterConnectingRequest();
            context.hideDeviceListPopup();
          }}
        />
      )}
      <ErrorPopup
        error={
          context.hasFailed ? { title: t('chromecast.error.title'), message: t('chromecast.error.message') } : undefined
        }
        onClose={context.hideErrorPopup}
      />
      {hasRoom && deviceName && isOnItsWay && <ChromecastStatusBar connectionState={current} deviceName={deviceName} />}
      {hasRoom && (currentDevice || availableDevices.length > 0) && (
        <ChromecastButton
          connectionState={current}
          onPress={current === Disconnected ? context.showDeviceListPopup : context.showDisconnectPopup}
        />
      )}
      {currentDevice && context.isDisconnectPopupVisible && (
        <ChromecastMoreActionsPopup
          device={currentDevice}
          currentVolume={volume}
          onVolumeChanged={(next) => {
            setVolume(next);
            sender.setVolume(next).catch(logFailure);
          }}
          onDeviceDisconnected={disconnect}
          onClose={context.hideDisconnectPopup}
        />
      )}
      {hasRoom && currentDevice && media && current === MediaConnected && (
        <>
          <ChromecastRemoteControl
            media={media}
            commands={commands}
            pcBlocked={isBlocked}
            onDisconnectPopupOpen={context.showDisconnectPopup}
            onLanguagePopupOpen={() => setPopup('languages')}
            onShowPCPopup={() => setPopup('parental')}
          />
          {popup === 'languages' && (
            <LanguageSelectionPopup
              visible
              title={t('chromecast.languageSelection.title')}
              audio={audio.tracks}
              subtitles={subtitles.tracks}
              selectedAudio={audio.selected}
              selectedSubtitle={subtitles.selected}
              onAudioSelected={({ id }) => void sender.setAudioTrack(id).catch(logFailure)}
              onSubtitlesSelected={({ id }) => void sender.setSubtitleTrack(id).catch(logFailure)}
              onClose={closePopup}
            />
          )}
          {popup === 'parental' && (
            <ChromecastParentalPopup
              onProfileSelect={() => void unblock().catch(logFailure)}
              onStopPlayback={context.stopCastingMedia}
              onClose={closePopup}
            />
          )}
        </>
      )}
    </>
  );
}
