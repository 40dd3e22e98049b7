import { mw } from '../../core/mw';
import type { ProfileData } from '../../model/account/profile';
import { PinState } from '../../model/account/profile';
import type { ParentalProfile } from '../../model/parental/ratings';

const NO_YEAR_OF_BIRTH = -1;

/** One viewer of the account. What the back office left out is answered with the operator's default. */
export class Profile implements ParentalProfile {
  constructor(private readonly data: ProfileData) {}

  get id(): string {
    return this.data.id;
  }

  get name(): string {
    return this.data.name;
  }

  get isPinRequired(): boolean {
    return this.data.pinState === PinState.ProfilePinRequired;
  }

  /** Empty when the back office says that the viewer has chosen none. */
  get uiLanguage(): string {
    return this.data.uiLanguage ?? mw.configuration.defaultUILanguage;
  }

  get timeFormat(): string {
    const { availableTimeFormats, defaultTimeFormat } = mw.configuration;
    return availableTimeFormats.find(({ value }) => value === this.data.timeFormat)?.value ?? defaultTimeFormat;
  }

  /** Above every age limit when the year of birth is unknown. */
  get age(): number {
    return new Date().getFullYear() - (this.data.yearOfBirth ?? NO_YEAR_OF_BIRTH);
  }

  get isPCEnabled(): boolean {
    return this.data.isPCEnabled ?? false;
  }

  get showAdultContent(): boolean {
    return this.data.showAdultContent ?? false;
  }

  get protectAdultContent(): boolean {
    const { enabledProtectAdultContentToggle, enabledProtectAdultContentByDefault } = mw.configuration;
    const chosen = enabledProtectAdultContentToggle ? this.data.protectAdultContent : undefined;
    return chosen ?? enabledProtectAdultContentByDefault;
  }

  get blockUnratedEvents(): boolean {
    return this.data.blockUnratedEvents ?? false;
  }

  get blockUnratedMovies(): boolean {
    return this.data.blockUnratedMovies ?? false;
  }

  get pcRatings(): Readonly<Record<string, string>> {
    return this.data.pcRatings ?? {};
  }

  toString(): string {
    return `Profile(id: "${this.id}", name: "${this.name}")`;
  }
}
