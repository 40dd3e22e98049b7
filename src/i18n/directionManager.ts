import { getLocale, publishLocale } from './locale';

/** For code outside React. A change of language sets the direction by itself, in one step with the texts. */
export const directionManager = {
  get isRtl(): boolean {
    return getLocale().isRtl;
  },

  /** Nothing is remounted: the layout follows while it runs. */
  setRtl(isRtl: boolean): void {
    if (isRtl !== getLocale().isRtl) publishLocale(getLocale().language, isRtl ? 'rtl' : 'ltr');
  },
};
