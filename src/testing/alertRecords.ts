import type { CAPInfo } from '../model/CAPMessage';
import { AudioObject } from '../model/media/AudioObject';
import type { EASAlert } from '../services/alerts/alertEvents';

export function capInfo(facts: Partial<CAPInfo> = {}): CAPInfo {
  return {
    language: 'en',
    event: 'Flood warning',
    senderName: 'River authority',
    instruction: 'Move to higher ground.',
    description: 'The river is rising.',
    areasDescriptions: ['Northport', 'Old Town'],
    resources: [],
    params: {},
    ...facts,
  };
}

/** With these sounds: a text is an address, a list the sources of one sound. */
export function alertWith(
  id: string,
  sounds: readonly (string | readonly string[])[] = [[]],
  facts?: Partial<CAPInfo>,
): EASAlert {
  const infos = sounds.map((sources) => ({
    ...capInfo(facts),
    message: id,
    uiLanguage: 'en',
    broadcastAudio: [sources].flat().map((url) => new AudioObject('sound', url)),
  }));
  return { id, infos };
}
