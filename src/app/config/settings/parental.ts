import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { PinProtectionLevel } from '../../../model/account/profile';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { defaultRatingDisplayProperties } from '../../../model/parental/PCRatingConfiguration';
import type { Configuration } from '../Configuration';
import { rememberLast } from './rememberLast';

const LONGEST_FILM_S = 4 * 3600;

/** Parental control. */
export const parental = {
  parentalControlPolicy: ['ParentalControl.PCPolicy', 'text', 'AgeBased'],
  adultAge: ['ParentalControl.AdultAge', 'count', 18],
  configuredRearmDelay: ['ParentalControl.RearmDelay', 'seconds', 86_400],
  /** At 0 the right PIN would open nothing. Then it opens for as long as a film may last, and no longer. */
  rearmDelay: (settings: Configuration) =>
    settings.configuredRearmDelay > 0 ? settings.configuredRearmDelay : LONGEST_FILM_S,
  unblockAllItemsEnabled: ['ParentalControl.UnblockAllItemsEnabled', 'flag', false],
  blockedMetadataHidden: ['ParentalControl.BlockedMetadataHidden', 'flag', false],
  lockedItemsHidden: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.LockedItemsHidden),
  enabledProtectAdultContentByDefault: ['ParentalControl.EnabledProtectAdultContentByDefault', 'flag', false],
  enabledProtectAdultContentToggle: ['ParentalControl.EnabledProtectAdultContentToggle', 'flag', false],
  /** "Account" or "Profile". */
  configuredPinProtectionLevel: ['ParentalControl.PinProtectionLevel', 'text', 'Profile'],
  /** Whatever the operator prefers, some back offices keep one PIN for the whole account. */
  pinProtectionLevel: (settings: Configuration) =>
    settings.configuredPinProtectionLevel === PinProtectionLevel.Account ||
    !settings.isFeatureBOSupported(BODependantFeatures.ProfilePins)
      ? PinProtectionLevel.Account
      : PinProtectionLevel.Profile,

  ratingSystems: [
    'ParentalControl.SupportedPCRatings',
    'records',
    [],
    {
      authority: '',
      ratings: [''],
      adultOnlyRatings: [''],
      ratingsMap: [{ rating: '', blockedRatings: [''] }],
      ratingDisplayProperties: defaultRatingDisplayProperties,
    },
  ],
  /** In the order in which they are shown. */
  supportedPCAuthorities: (settings: Configuration) => authoritiesOf(settings.supportedPCRatings),
  geoRestrictions: [
    'ParentalControl.GeoRestrictions',
    'record',
    undefined,
    { enabled: false, localAuthorities: [{ country: '', authority: '', languages: [''] }] },
  ],
  parentalControlGeoRestrictions: (settings: Configuration) => geoRestrictionsOf(settings.geoRestrictions),
} as const;

const authoritiesOf = rememberLast((systems: readonly PCRatingConfiguration[]): readonly string[] =>
  systems.map(({ authority }) => authority),
);

const geoRestrictionsOf = rememberLast(
  (restrictions: Configuration['geoRestrictions']) =>
    restrictions && {
      enabled: restrictions.enabled ?? false,
      localAuthorities: restrictions.localAuthorities?.map(({ country = '', authority = '', languages = [] }) => ({
        country,
        authority,
        languages,
      })),
    },
);
