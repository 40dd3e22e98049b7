import type { CastDevice, CastEvents } from '../../platform/cast';
import type { FreeRecord } from '../../platform/nativePlayer';

/** What a sender asks of a receiver. */
export interface ReceiverCommands {
  /** To tell all senders that it is there, and how things stand. */
  report: [];
  connect: [];
  disconnect: [];
  castMedia: [customData: FreeRecord];
  play: [];
  pause: [];
  seek: [seconds: number];
  setVolume: [volume: number];
  setAudioTrack: [trackId: string];
  setSubtitleTrack: [trackId: string];
  unblockPC: [];
  stop: [];
}

export interface CommandMessage {
  /** Without one it is for every receiver. */
  readonly receiverId?: string;
  readonly command: keyof ReceiverCommands;
  readonly values: ReceiverCommands[keyof ReceiverCommands];
}

export interface PresenceMessage {
  readonly receiver: CastDevice;
  readonly presence: 'free' | 'connected' | 'gone';
}

export interface EventMessage {
  readonly receiver: CastDevice;
  readonly event: keyof CastEvents;
  readonly values: CastEvents[keyof CastEvents];
}

export type CastMessage = CommandMessage | PresenceMessage | EventMessage;

/** Joins the windows of one browser. Each hears what all others say. */
export function openCastChannel(onMessage: (message: CastMessage) => void) {
  const channel = new BroadcastChannel('cast');
  channel.onmessage = ({ data }: MessageEvent<CastMessage>) => onMessage(data);
  return (message: CastMessage) => channel.postMessage(message);
}
