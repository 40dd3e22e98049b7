/*
 * Turns a CAP message into the alert that the screen shows and the player sounds. Each info gets a
 * text, an interface language and its audio sources; then the infos are sorted, which relies on
 * the language found before. Texts, languages and signal addresses depend on the middleware's
 * configuration at the time of the call, so an alert made earlier does not follow a later change.
 */
import { isToday } from '../../core/calendar';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { formatDate } from '../../i18n/formatDate';
import { withoutRegion } from '../../i18n/languageRules';
import type { CAPInfo, CAPMessage, CAPResource } from '../../model/CAPMessage';
import { AudioObject } from '../../model/media/AudioObject';
import type { EASAlert, EASInfo } from './alertEvents';

const TAG = 'EAS';

/**
 * A code that is not listed leaves the issuer's name empty in the sentence.
 */
const ORIGINATORS: Readonly<Record<string, string>> = {
  PEP: 'Primary Entry Point Station',
  CIV: 'Civil authorities',
  WXR: 'National Weather Service',
  EAS: 'EAS Participant',
  EAN: 'Emergency Action Notification Network',
};

const BROADCAST_AUDIO = ['EAS Broadcast Content', 'Broadcast Audio'];
const AUDIO_TYPES = [
  'audio/mpeg',
  'audio/x-ipaws-audio-mp3',
  'audio/x-ipaws-audio-wav',
  'audio/x-ipaws-streaming-audio-mp3',
];

/** Answers nothing for a message without a text in any language. */
export function createAlert({ id, infos }: CAPMessage): EASAlert | undefined {
  if (infos.length === 0) {
    Log.warn(TAG, 'Unable to create EAS alert from CAP message', id, '- there are no CAP infos');
    return undefined;
  }
  const { easPreAttentionSignalURL, easPostAttentionSignalURL } = mw.configuration;
  return {
    id,
    infos: sortInfos(infos.map(createInfo)),
    preAttentionSignal: createSignal(easPreAttentionSignalURL),
    postAttentionSignal: createSignal(easPostAttentionSignalURL),
  };
}

function sortInfos(infos: readonly EASInfo[]): readonly EASInfo[] {
  const { uiLanguage } = mw.language;
  const first = infos.find((info) => info.uiLanguage === uiLanguage);
  // Compared by identity, so a second info in the same language is kept among the rest.
  if (first) return [first, ...infos.filter((info) => info !== first)];
  Log.warn(TAG, 'The alert has no text in the language of the interface', uiLanguage);
  return infos;
}

function createSignal(url: string): AudioObject | undefined {
  return url ? new AudioObject('EASAttentionSignal', url) : undefined;
}

function createInfo(info: CAPInfo): EASInfo {
  return {
    ...info,
    message: findMessage(info),
    uiLanguage: findUILanguage(info.language),
    broadcastAudio: findBroadcastAudio(info.resources),
  };
}

function findUILanguage(language: string): string {
  const { uiLanguages } = mw.configuration;
  // An exact match goes before a related one, so a region that the interface knows is not swapped
  // for another.
  if (uiLanguages.includes(language)) return language;
  const related = uiLanguages.find((candidate) => withoutRegion(candidate) === withoutRegion(language));
  if (related) return related;
  Log.warn(TAG, 'Unable to find UI language that would be most suitable for CAP info in language', language);
  return language;
}

function findBroadcastAudio(resources: readonly CAPResource[]): readonly AudioObject[] {
  // One address is enough for a resource to qualify. The first that does is taken, and later ones
  // are not looked at.
  const resource = resources.find(
    ({ description, mimeType, uri, derefUri }) =>
      BROADCAST_AUDIO.includes(description) && AUDIO_TYPES.includes(mimeType) && (uri || derefUri),
  );
  // The direct address goes first, and an empty one is left out, so the list has two, one or no
  // entries.
  return [resource?.uri, resource?.derefUri].flatMap((url) =>
    resource && url ? new AudioObject(resource.description, url) : [],
  );
}

function findMessage(info: CAPInfo): string {
  // An empty `EASText` also leads to the composed sentence.
  if (mw.configuration.easType === 'USA') return info.params.EASText || composeMessage(info);
  return info.params['layer:SOREM:1.0:Broadcast_Text'] ?? '';
}

/** The sentence in which American alerts are read out, whatever the language of the facts. */
function composeMessage({ params, event, areasDescriptions, expires, description, instruction }: CAPInfo): string {
  // The parameter goes before the header, from which three capitals between `ZCZC-` and a dash are
  // taken: `ZCZC-CIV-EVI` gives `CIV`.
  const originator = params['EAS-ORG'] || /ZCZC-([A-Z]{3})-/.exec(params.EASHeader ?? '')?.[1];
  if (!originator) return '';
  const issuer = ORIGINATORS[originator] ?? '';
  const areas = areasDescriptions.join(',');
  // The date is added unless the alert ends today: `03:05 PM`, but `03/05/2027 12:30 AM`.
  const end = expires ? formatDate(expires, isToday(expires) ? 'hh:mm A' : 'MM/DD/YYYY hh:mm A') : '';
  return `A ${issuer} has issued a ${event} for ${areas}, effective until ${end}. ${description} ${instruction}`;
}
