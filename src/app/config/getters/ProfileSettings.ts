import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { AccountSettings } from './AccountSettings';

/** What a viewer may choose, and parental control. */
export abstract class ProfileSettings extends AccountSettings {
  private ratingSystems?: readonly PCRatingConfiguration[];
  private authorities?: readonly string[];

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

  get defaultTimeFormat() {
    return this.tree.ProfileSettings.DefaultTimeFormat;
  }

  get parentalControlPolicy() {
    return this.tree.ParentalControl.PCPolicy;
  }

  get blockedMetadataHidden() {
    return this.tree.ParentalControl.BlockedMetadataHidden;
  }

  /** Built at the first read and kept: a change of back office brings a new configuration object. */
  get supportedPCRatings(): readonly PCRatingConfiguration[] {
    this.ratingSystems ??=
      this.tree.ParentalControl.SupportedPCRatings?.map((system) => new PCRatingConfiguration(system)) ?? [];
    return this.ratingSystems;
  }

  /** In the order in which they are shown. */
  get supportedPCAuthorities(): readonly string[] {
    this.authorities ??= this.supportedPCRatings.map(({ authority }) => authority);
    return this.authorities;
  }

  get availableTimeFormats() {
    return this.tree.ProfileSettings.AvailableTimeFormats;
  }

  get enabledProtectAdultContentToggle() {
    return this.tree.ParentalControl.EnabledProtectAdultContentToggle;
  }

  get enabledProtectAdultContentByDefault() {
    return this.tree.ParentalControl.EnabledProtectAdultContentByDefault;
  }
}
