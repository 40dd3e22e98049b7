import { AdvertisingSettings } from './AdvertisingSettings';

/** What a viewer may choose, and what a new profile starts with. */
export abstract class ProfileSettings extends AdvertisingSettings {
  get uiLanguages() {
    return this.tree.Languages.AvailableUILanguages;
  }

  get defaultUILanguage() {
    return this.tree.ProfileSettings.DefaultUILanguage;
  }

  get defaultAudioLanguage() {
    return this.tree.ProfileSettings.DefaultAudioLanguage;
  }

  get defaultSubtitlesLanguage() {
    return this.tree.ProfileSettings.DefaultSubtitlesLanguage;
  }

  get defaultDateFormat() {
    return this.tree.ProfileSettings.DefaultDateFormat;
  }

  get defaultTimeFormat() {
    return this.tree.ProfileSettings.DefaultTimeFormat;
  }

  get availableDateFormats() {
    return this.tree.ProfileSettings.AvailableDateFormats;
  }

  get availableTimeFormats() {
    return this.tree.ProfileSettings.AvailableTimeFormats;
  }

  get avatarsEnabled() {
    return this.tree.Avatars.AvatarsEnabled;
  }

  /** Empty: the viewer creates the PIN of a new profile. */
  get defaultProfilePin() {
    return this.tree.ProfileSettings.DefaultProfilePin;
  }
}
