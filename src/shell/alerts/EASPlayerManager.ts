import { createDelegatedPromise } from '../../core/delegatedPromise';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { AudioObject } from '../../model/media/AudioObject';
import { loadPlayers } from '../../playback/loadPlayers';
import { PlayerViews } from '../../playback/PlayerViews';
import { PlayerEvent } from '../../playback/playerEvents';
import type { EASAlert } from '../../services/alerts/alertEvents';

const TAG = 'EASPlayerManager';

/** Sources of one sound, of which the next is for when one fails. */
type AudioItem = readonly AudioObject[];

const logFailure = (text: string) => (error: unknown) => Log.warn(TAG, text, error);

/** Plays the sounds of one alert at a time. The programme is silent exactly as long as there are any. */
export class EASPlayerManager {
  private audioItems: AudioItem[] = [];
  /** Ends the wait for the sound that plays. */
  private skip?: () => void;
  private playback?: Promise<void>;

  /** Takes the place of the alert before. Resolves when the programme is back. */
  start(alert: EASAlert): Promise<void> {
    Log.debug(TAG, 'Got new EAS alert', alert.id);
    const audioItems = listAudioItems(alert);
    Log.debug(TAG, 'Found', audioItems.length, 'audio items to be played for the incoming EAS alert', alert.id);
    return this.replaceAudioItems(audioItems);
  }

  stop(): Promise<void> {
    return this.replaceAudioItems([]);
  }

  private async replaceAudioItems(audioItems: AudioItem[]): Promise<void> {
    this.audioItems = audioItems;
    this.skip?.();
    if (!this.playback && audioItems.length > 0) this.playback = this.play();
    return this.playback;
  }

  /** Only this loop acts on the players, one step after the other. What there is to play may change during each step. */
  private async play(): Promise<void> {
    await loadPlayers().catch((error: unknown) => {
      logFailure('The alert stays silent')(error);
      this.audioItems = [];
    });
    while (this.audioItems.length > 0) {
      while (this.audioItems.length > 0) {
        await mw.players.main.suspend(TAG).catch(logFailure('The programme could not be suspended'));
        await this.playItems();
        await mw.players.audio.stop().catch(logFailure('The sound could not be stopped'));
      }
      await mw.players.main.resume(TAG).catch(logFailure('The programme could not be resumed'));
    }
    this.playback = undefined;
  }

  private async playItems(): Promise<void> {
    for (let item = this.audioItems.shift(); item; item = this.audioItems.shift()) {
      for (const track of item) {
        if (await this.playTrack(track)) break;
      }
    }
    Log.debug(TAG, 'There are no more audio items to be played - playback of a EAS message is done');
  }

  /** Answers false when it has failed. */
  private async playTrack(track: AudioObject): Promise<boolean> {
    const { audio } = mw.players;
    const { promise, delegate } = createDelegatedPromise<boolean>();
    this.skip = () => delegate.resolve(true);
    const subscriptions = [
      audio.on(PlayerEvent.EndOfContent, () => delegate.resolve(true)),
      audio.on(PlayerEvent.Error, () => delegate.resolve(false)),
    ];
    Log.debug(TAG, 'Starting playback of an audio track', track);
    audio.start(PlayerViews.None, track, { playRate: 1, storageTag: TAG }).then(
      () => Log.debug(TAG, 'Playback of an audio track', track, 'started'),
      (error: unknown) => {
        Log.warn(TAG, 'Failed to start playback of an audio track', track, '. Got error', error);
        delegate.resolve(false);
      },
    );
    try {
      return await promise;
    } finally {
      for (const unsubscribe of subscriptions) unsubscribe();
    }
  }
}

function listAudioItems({ preAttentionSignal, infos, postAttentionSignal }: EASAlert): AudioItem[] {
  const items = [[preAttentionSignal], ...infos.map(({ broadcastAudio }) => broadcastAudio), [postAttentionSignal]];
  return items.map((tracks) => tracks.filter((track) => track !== undefined)).filter((tracks) => tracks.length > 0);
}
