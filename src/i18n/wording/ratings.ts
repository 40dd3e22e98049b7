import { t } from '../i18n';

/** Most ratings are numbers. The one for everybody is a word, which countries write in their own way. */
export function nameRating(rating: string): string {
  return /^all$/i.test(rating) ? t('media.forAll') : rating;
}
