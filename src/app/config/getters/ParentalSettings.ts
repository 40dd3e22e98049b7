/*
 * Gives the rules of parental control. The plain getters read the tree each time, but the rating
 * systems are turned into `PCRatingConfiguration` objects once and kept in a field, so they don't
 * follow a later change of the tree within the same object.
 */
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { ProfileSettings } from './ProfileSettings';

/** Parental control. */
export abstract class ParentalSettings extends ProfileSettings {
  /**
   * Undefined means not built yet. An empty list counts as built.
   */
  private ratingSystems?: readonly PCRatingConfiguration[];

  /** Built at the first read and kept: a change of back office brings a new configuration object. */
  get supportedPCRatings(): readonly PCRatingConfiguration[] {
    // `??=` builds only while the field is undefined, so each later read gets the same list and
    // the same objects. Without configured systems the list is empty.
    this.ratingSystems ??=
      this.tree.ParentalControl.SupportedPCRatings?.map((system) => new PCRatingConfiguration(system)) ?? [];
    return this.ratingSystems;
  }

  get parentalControlPolicy() {
    return this.tree.ParentalControl.PCPolicy;
  }

  get adultAge() {
    return this.tree.ParentalControl.AdultAge;
  }

  get rearmDelay() {
    return this.tree.ParentalControl.RearmDelay;
  }

  get unblockAllItemsEnabled() {
    return this.tree.ParentalControl.UnblockAllItemsEnabled;
  }

  get blockedMetadataHidden() {
    return this.tree.ParentalControl.BlockedMetadataHidden;
  }

  get enabledProtectAdultContentByDefault() {
    return this.tree.ParentalControl.EnabledProtectAdultContentByDefault;
  }

  get enabledProtectAdultContentToggle() {
    return this.tree.ParentalControl.EnabledProtectAdultContentToggle;
  }
}
