/*
 * Shows the emergency alert modal with alerts of different length and language. An alert carries
 * one info per language, and the stories vary those infos and the initial lock value.
 */
import type { EASAlert, EASInfo } from '../../../services/alerts/alertEvents';
import { EASAlertModal } from '../../../shell/alerts/EASAlertModal';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { longText } from '../sampleTexts';

const english: EASInfo = {
  language: 'en',
  uiLanguage: 'en',
  message: '',
  senderName: 'River authority',
  event: 'Flood warning',
  areasDescriptions: ['Northport', 'Old Town'],
  instruction: 'Move to higher ground, and keep away from the bridges.',
  description: '',
  resources: [],
  params: {},
  broadcastAudio: [],
};

/**
 * Spreading the English info keeps the fields not repeated here, such as the empty message,
 * identical in both languages.
 */
const hebrew: EASInfo = {
  ...english,
  language: 'he',
  uiLanguage: 'he',
  senderName: 'רשות הנחל',
  event: 'אזהרת שיטפון',
  areasDescriptions: ['נמל צפון', 'העיר העתיקה'],
  instruction: 'עלו למקום גבוה, והתרחקו מהגשרים.',
};

/**
 * Several infos make one alert in several languages, in the order given: Long puts Hebrew first,
 * with its instruction repeated 80 times.
 */
const alertOf = (...infos: EASInfo[]): EASAlert => ({ id: 'flood', infos });

export default defineStories({
  component: EASAlertModal,
  args: { alert: alertOf(english), lockedS: 0, onClose: action('onClose') },
  stories: {
    OnePage: {},
    JustArrived: { lockedS: 15 },
    Languages: { alert: alertOf(english, hebrew) },
    Long: {
      alert: alertOf(
        { ...hebrew, message: `${hebrew.instruction} `.repeat(80) },
        { ...english, message: longText.repeat(9) },
      ),
    },
    Short: { alert: alertOf({ ...english, message: 'Flood' }) },
  },
});
