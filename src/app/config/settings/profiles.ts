import { mw } from '../../../core/mw';
import type { Configuration } from '../Configuration';

/** What a viewer may choose, and what a new profile starts with. */
export const profiles = {
  profilesEnabled: ['ProfileSettings.ProfilesEnabled', 'flag', true],
  avatarsEnabled: ['Avatars.AvatarsEnabled', 'flag', true],
  /** Empty: the viewer creates the PIN of a new profile. */
  defaultProfilePin: ['ProfileSettings.DefaultProfilePin', 'pin', ''],

  uiLanguages: ['Languages.AvailableUILanguages', 'texts', ['en']],
  defaultUILanguage: ['ProfileSettings.DefaultUILanguage', 'text', 'en'],
  /** Without "auto": the selector puts that first, and is offered only when this list has a choice. */
  audioLanguages: ['Languages.AvailableContentLanguages', 'texts', ['en', 'fr', 'de', 'es', 'nl', 'ja']],
  defaultAudioLanguage: ['ProfileSettings.DefaultAudioLanguage', 'text', 'auto'],
  /** Without "off", for the same reason. */
  subtitlesLanguages: (settings: Configuration) => settings.audioLanguages,
  defaultSubtitlesLanguage: ['ProfileSettings.DefaultSubtitlesLanguage', 'text', 'off'],

  availableDateFormats: [
    'ProfileSettings.AvailableDateFormats',
    'records',
    [{ label: '', value: 'DD/MM/YYYY' }],
    { label: '', value: '' },
  ],
  defaultDateFormat: ['ProfileSettings.DefaultDateFormat', 'text', 'DD/MM/YYYY'],
  dateFormat: (settings: Configuration) => mw.customer.currentProfile?.dateFormat ?? settings.defaultDateFormat,
  availableTimeFormats: [
    'ProfileSettings.AvailableTimeFormats',
    'records',
    [{ label: 'common.timeFormats.24h', value: 'HH:mm' }],
    { label: '', value: '' },
  ],
  defaultTimeFormat: ['ProfileSettings.DefaultTimeFormat', 'text', 'HH:mm'],
  timeFormat: (settings: Configuration) => mw.customer.currentProfile?.timeFormat ?? settings.defaultTimeFormat,
} as const;
