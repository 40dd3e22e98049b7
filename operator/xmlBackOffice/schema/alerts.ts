/*
 * Tells an announcement in three steps: a Message leads to its CAP, and that to one CAPInfo for
 * each language with a wording. The first two wrap the same Announcement and so share its id; it
 * is split by language only in the last step. Only Message can be found by id, so the others are
 * reached by following relations.
 */
import type { Language } from '../../language';
import { LANGUAGES } from '../../language';
import type { Announcement } from '../notifications';
import type { Schema } from './schema';

/** An alert in one language. */
export interface AlertText {
  readonly language: Language;
  readonly title: string;
  readonly text: string;
  readonly soundUrl?: string;
}

/** Where clients of different countries look for what is read out. */
const TEXT_PARAMETERS = ['EASText', 'layer:SOREM:1.0:Broadcast_Text'];

export const messages: Schema<'Message'> = {
  idOf: ({ id }) => id,
  find: (id, { announced }) => announced.get(id),
  properties: { MessageType: () => 'CAP' },
  relations: { CAP: { type: 'CAP', find: (announcement) => [announcement] } },
};

export const alerts: Schema<'CAP'> = {
  idOf: ({ id }) => id,
  properties: {
    MsgType: () => 'Alert',
    Scope: () => 'Public',
    Sender: () => 'alerts@corandel.example',
    Status: () => 'Actual',
  },
  relations: { CAPInfos: { type: 'CAPInfo', find: textsOf } },
};

export const alertTexts: Schema<'CAPInfo'> = {
  // The language is unique only within one alert.
  idOf: ({ language }) => language,
  properties: {
    Language: ({ language }) => language,
    SenderName: () => 'Corandel',
    Event: ({ title }) => title,
    Headline: ({ title }) => title,
    Instruction: ({ text }) => text,
    Description: ({ text }) => text,
    // The same text is given under both names, so a client finds it under whichever it reads.
    CAPParameters: ({ text }) => TEXT_PARAMETERS.map((ValueName) => ({ ValueName, Value: text })),
    CAPResources: ({ soundUrl: Uri }) =>
      Uri ? [{ ResourceDesc: 'EAS Broadcast Content', MimeType: 'audio/mpeg', Uri }] : [],
  },
  relations: {},
};

function textsOf({ texts, soundUrl }: Announcement): AlertText[] {
  // The order is that of LANGUAGES and not that of the announcement.
  return LANGUAGES.flatMap((language) => {
    const wording = texts[language];
    return wording ? { ...wording, language, soundUrl } : [];
  });
}
