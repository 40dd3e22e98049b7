import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import type { Translate } from './i18n';
import { fallbackLanguage, t } from './i18n';

export type TextDirection = 'ltr' | 'rtl';

/** What the interface is drawn in. The whole record, `t` too, is a new one after each change of language or texts. */
export interface Locale {
  readonly language: string;
  readonly direction: TextDirection;
  readonly isRtl: boolean;
  readonly t: Translate;
}

const changes = new EventEmitter<{ change: [locale: Locale] }>();

let locale: Locale = { language: fallbackLanguage, direction: 'ltr', isRtl: false, t };

export function getLocale(): Locale {
  return locale;
}

export function onLocaleChange(listener: (locale: Locale) => void): Unsubscribe {
  return changes.on('change', listener);
}

export function publishLocale(language: string, direction: TextDirection): void {
  locale = { language, direction, isRtl: direction === 'rtl', t: (key, values) => t(key, values) };
  changes.notify('change', locale);
}
