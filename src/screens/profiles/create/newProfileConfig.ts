import { mw } from '../../../core/mw';
import type { ProfileProperties } from '../../../model/account/profile';
import { PinProtectionLevel, PinState } from '../../../model/account/profile';

/** What the steps of the wizard gather. Each reads it when it opens and writes into it, and only the last one sends it. */
export type NewProfileConfig = { -readonly [Property in keyof ProfileProperties]?: ProfileProperties[Property] } & {
  pin?: string;
  /** The name of the profile that is there already, or may be, and still lacks some of this. */
  begunAs?: string;
};

/** Of the field that asks for the name. */
export const NAME_FIELD = 'new_profile_name';

export function createNewProfileConfig(): NewProfileConfig {
  const { configuration } = mw;
  const hasPinOfItsOwn = configuration.pinProtectionLevel === PinProtectionLevel.Profile;
  const pin = configuration.defaultProfilePin;
  return {
    pin,
    pinState: hasPinOfItsOwn && !pin ? PinState.ProfilePinNotSet : PinState.ProfilePinNotRequired,
    uiLanguage: configuration.defaultUILanguage,
    audioLanguage: configuration.defaultAudioLanguage,
    subtitleLanguage: configuration.defaultSubtitlesLanguage,
    // One that is stored without it counts as open.
    ...(configuration.enabledProtectAdultContentByDefault && { protectAdultContent: true }),
  };
}

/** A new PIN alone never has the profile ask for it. */
export function setPin(config: NewProfileConfig, pin: string): void {
  config.pin = pin;
  if (!pin) config.pinState = PinState.ProfilePinNotSet;
  else if (config.pinState === PinState.ProfilePinNotSet) config.pinState = PinState.ProfilePinNotRequired;
}
