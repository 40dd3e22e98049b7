import { createContext, useContext } from 'react';
import type { Unsubscribe } from '../../core/EventEmitter';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { PlayerViews } from '../../playback/PlayerViews';
import type { PlaybackSteering } from '../player/controls/PlaybackSteering';
import type { PlayerControlsHandlers, PlayerControlsViewButtonsVisibility } from '../player/controls/playerControls';
import type { ZapStep } from '../player/tune/findNeighbour';
import type { PlaybackStatus } from '../player/tune/SteadyPlayback';
import type { ChannelsLoadingState } from '../player/tune/ZapList';

/** The television that is on, as its panels, lists and controls know it. */
export interface Television {
  /** The profile's present list, without virtual channels. */
  readonly channels: readonly ChannelObject[];
  readonly loadingState: ChannelsLoadingState;
  /** The viewer's choice, which the stream follows once the keys rest. After a zap it changes only with the picture. */
  readonly currentChannel?: ChannelObject;
  /** On a live channel the one that airs now, or to which the viewer has gone back. */
  readonly currentEvent?: EventObject;
  /** The channel, or a programme of it that is watched at another time than it airs. */
  readonly playedMedia?: ChannelObject | EventObject;
  readonly status: PlaybackStatus;
  readonly steering: PlaybackSteering;
  readonly buttonsVisibility: PlayerControlsViewButtonsVisibility;
  readonly handlers: PlayerControlsHandlers;
  readonly overlay: TelevisionOverlay;
  readonly updateCurrentChannel: (channel: ChannelObject) => void;
  /** Whether the viewer has a place in what has aired, which a step to another channel would lose. */
  readonly isInPast: () => boolean;
  /** `isRepeat` while the key is held: then nothing is tuned before `endZap`. */
  readonly zap: (step: ZapStep, isRepeat?: boolean) => void;
  readonly endZap: () => void;
  /** The viewer is about to choose it, so that it is read ahead. */
  readonly anticipate: (channel: ChannelObject) => void;
  readonly retry: () => void;
  /** Tells the player where its picture stands. */
  readonly moveTo: (viewId: PlayerViews) => void;
  /** Told with the key, well before `currentChannel` changes, to whoever paints the channel's name without a render. */
  readonly onChoice: (listener: (channel: ChannelObject) => void) => Unsubscribe;
}

export interface TelevisionOverlay {
  readonly isVisible: boolean;
  readonly show: () => void;
  readonly hide: () => void;
  /** While anybody holds it, it doesn't go by itself. */
  readonly setHidePrevented: (isPrevented: boolean) => void;
}

export const TelevisionContext = createContext<Television | undefined>(undefined);

export function useTelevision(): Television {
  const television = useContext(TelevisionContext);
  if (!television) throw new Error('Nothing here is shown outside the television screen');
  return television;
}
