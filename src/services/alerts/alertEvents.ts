import type { CAPInfo } from '../../model/CAPMessage';
import type { AudioObject } from '../../model/media/AudioObject';

/** An alert in one language. */
export interface EASInfo extends CAPInfo {
  /** Empty where the screen makes a text of the single facts. */
  readonly message: string;
  /** The interface's language that fits best, or else the alert's own. */
  readonly uiLanguage: string;
  /** Sources of one sound: the second is for when the first fails. */
  readonly broadcastAudio: readonly AudioObject[];
}

export interface EASAlert {
  readonly id: string;
  /** Never empty. The one in the interface's language comes first. */
  readonly infos: readonly EASInfo[];
  readonly preAttentionSignal?: AudioObject;
  readonly postAttentionSignal?: AudioObject;
}

export enum EASEvent {
  AlertReceived = 'AlertReceived',
  AlertUpdated = 'AlertUpdated',
}

export type EASEvents = Record<EASEvent, [alert: EASAlert]>;
