export enum ProfileType {
  Main = 'main',
  Normal = 'normal',
}

export enum PinProtectionLevel {
  /** One PIN for the whole account. */
  Account = 'Account',
  /** Every profile has its own. */
  Profile = 'Profile',
}

export enum PinState {
  ProfilePinRequired = 'ProfilePinRequired',
  ProfilePinNotRequired = 'ProfilePinNotRequired',
  ProfilePinNotSet = 'ProfilePinNotSet',
  /** The profile has the PIN of the account, and none of its own choice. */
  DefaultPin = 'DefaultPin',
}

/** What a viewer can change of a profile. */
export interface ProfileProperties {
  readonly name: string;
  readonly avatarUri: string;
  readonly pinState: PinState;
  readonly uiLanguage: string;
  readonly audioLanguage: string;
  readonly subtitleLanguage: string;
  /** -1 when unknown. */
  readonly yearOfBirth: number;
  readonly dateFormat: string;
  readonly timeFormat: string;
  readonly uiColor: string;
  readonly ccEnabled: boolean;
  readonly protectAdultContent: boolean;
  /** Parental control is on: a child's profile. */
  readonly isPCEnabled: boolean;
  readonly showAdultContent: boolean;
  readonly blockUnratedEvents: boolean;
  readonly blockUnratedMovies: boolean;
  /** For each authority, the highest rating that is allowed. */
  readonly pcRatings: Readonly<Record<string, string>>;
}

/** A profile as a back office answers it. What it leaves out takes the configured default. */
export interface ProfileData extends Partial<ProfileProperties> {
  readonly id: string;
  readonly name: string;
  readonly type: ProfileType;
  readonly externalId?: string;
  readonly avatarId?: string;
}
