import { mw } from '../../../core/mw';
import { humanCaseToCamelCase } from '../../../core/snakeCase';
import { isolateDirection } from '../../../i18n/directionalUnicode';
import type { Translate } from '../../../i18n/i18n';
import { hasText } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { nameRating } from '../../../i18n/wording/ratings';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import { WizardToggleSwitch } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import type { ParentalControlToggleProps } from './ParentalControlToggle';
import { ParentalControlToggle } from './ParentalControlToggle';

const ANSWERS = ['allow', 'requestPin'] as const;

const UNRATED = [
  ['blockUnratedEvents', 'settings.parentalControl.unratedTvShows'],
  ['blockUnratedMovies', 'settings.parentalControl.unratedMovies'],
] as const;

interface Props extends ParentalControlToggleProps {
  /** Operators may word the limits of a new profile in another way. */
  readonly wording?: 'settings' | 'overlay';
}

/** What a viewer may watch without a PIN. */
export function ParentalRows({ wording = 'settings', ...props }: Props) {
  const { t } = useTranslation();
  const { values, change } = props;
  const { isPCEnabled = false, pcRatings = {}, protectAdultContent = false, showAdultContent = false } = values;
  return (
    <>
      <ParentalControlToggle {...props} />
      {mw.configuration.enabledProtectAdultContentToggle && (
        <WizardToggleSwitch
          title={t('settings.parentalControl.protectAdultContent')}
          message={t('settings.parentalControl.protectAdultContentDescription')}
          value={protectAdultContent}
          disabled={isPCEnabled}
          onPress={() => void change('protectAdultContent', !protectAdultContent)}
        />
      )}
      {PCPolicy.getInstance().supportedRatingConfigurations.map((system) => (
        <ChoiceRow
          key={system.authority}
          title={nameLimit(t, system.authority, wording)}
          {...describeLimit(t, system, system.getLimitInForce(pcRatings[system.authority]))}
          value={system.getLimitInForce(pcRatings[system.authority])}
          options={system.ratings}
          disabled={!isPCEnabled}
          onChange={(rating) => void change('pcRatings', { ...pcRatings, [system.authority]: rating })}
        />
      ))}
      {/* What carries no rating is either open or locked as a whole. */}
      {UNRATED.map(([property, title]) => (
        <ChoiceRow
          key={property}
          title={t(title)}
          value={ANSWERS[values[property] ? 1 : 0]}
          options={ANSWERS}
          nameOption={(answer) => t(`settings.parentalControl.${answer === 'allow' ? 'allow' : 'requestPin'}`)}
          disabled={!isPCEnabled}
          onChange={(answer) => void change(property, answer === 'requestPin')}
        />
      ))}
      <WizardToggleSwitch
        title={t('settings.parentalControl.allowAdultContent')}
        value={showAdultContent}
        disabled={!isPCEnabled}
        onPress={() => void change('showAdultContent', !showAdultContent)}
      />
    </>
  );
}

/** Operators word the systems of their country by themselves. */
function nameLimit(t: Translate, authority: string, wording: 'settings' | 'overlay'): string {
  const keys = [wording, 'settings'].flatMap((place) => [
    `settings.parentalControl.authorityDescriptions.${place}.${humanCaseToCamelCase(authority)}`,
    `settings.parentalControl.authorityDescription.${place}`,
  ]);
  return t(keys.find(hasText) ?? 'settings.parentalControl.authorityDescription.settings', { authority });
}

function describeLimit(t: Translate, system: PCRatingConfiguration, limit: string) {
  const { authority, ratings } = system;
  const ownText = `settings.parentalControl.ratingDescriptions.${humanCaseToCamelCase(authority)}.${limit.toLowerCase()}`;
  return {
    message: [hasText(ownText) && t(ownText), limit && listRatings(t, system, limit)].filter(Boolean).join('\n'),
    nameOption: (rating: string) => {
      if (!rating) return t('settings.parentalControl.select');
      const allowed = getAllowedRatings(system, rating);
      // What everybody may see is the strictest limit. Named like the others, "All" would read like none.
      if (rating === ratings[0] && allowed.length === 1) return t('profileWizard.limitStrictest');
      // A group without a name of its own is called like all of its ratings.
      const isNamedByRatings = system.allowedRatingsMap && allowed.join(', ').endsWith(rating);
      const highest = (isNamedByRatings && allowed[allowed.length - 1]) || rating;
      return t('profileWizard.limit', { rating: nameRating(highest) });
    },
  };
}

function listRatings(t: Translate, system: PCRatingConfiguration, limit: string): string {
  const sayWhich = (key: 'allowed' | 'blocked', listed: readonly string[]) => {
    const names = listed.map((rating) => isolateDirection(nameRating(rating))).join(', ');
    return names && `${t(`settings.parentalControl.ratingsPopup.${key}`)} ${names}`;
  };
  const blocked = system.blockedRatingsMap.get(limit) ?? [];
  return [sayWhich('allowed', getAllowedRatings(system, limit)), sayWhich('blocked', blocked)]
    .filter(Boolean)
    .join(' · ');
}

function getAllowedRatings(system: PCRatingConfiguration, limit: string): readonly string[] {
  const { ratings, allowedRatingsMap, blockedRatingsMap } = system;
  if (allowedRatingsMap) return allowedRatingsMap.get(limit) ?? [];
  return ratings.filter((rating) => !blockedRatingsMap.get(limit)?.includes(rating));
}
