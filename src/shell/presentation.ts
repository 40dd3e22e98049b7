import { CMSEvent } from '../cms/cmsEvents';
import type { Unsubscribe } from '../core/EventEmitter';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { loadAllTexts, translationsVersion } from '../i18n/translationLoader';
import { changeLanguage, initializeLanguage } from '../i18n/uiLanguage';
import { paletteVersion } from '../ui/foundation/theme/palette';
import { StylesUpdater } from '../ui/foundation/theme/StylesUpdater';
import { withHomePage } from './withHomePage';

const logAs = (message: string) => (error: unknown) => Log.error('App', message, error);

/** The look and the language of the interface, as far as the start has to see to them. */
export interface Presentation {
  /** Called on each new set of services, before they start. */
  connect(): Unsubscribe;
  initialize(): Promise<unknown>;
  changeLanguage(language: string): Promise<void>;
  /** Also those that a start does without. Never rejects. */
  loadAllTexts(): Promise<unknown>;
  /** The viewer is signed in, and may be shown a page for their country or group. */
  prepareFirstScreen(): void;
  /** Resolves when the home screen has something to show, or has had long enough for it. */
  awaitFirstScreen(): Promise<unknown>;
}

/** None of it may stop the start: the built-in colours and texts always serve. */
export const presentation: Presentation = {
  connect() {
    mw.cms.setSupportedStylingVersion(paletteVersion);
    mw.cms.setSupportedTranslationsVersion(translationsVersion);
    return mw.cms.on(CMSEvent.NewStyling, StylesUpdater.update);
  },
  initialize: () =>
    Promise.all([
      mw.cms.initialize().catch(logAs('Error occurred while retrieving styling:')),
      initializeLanguage({ loadTranslationOpts: { force: true } }).catch(logAs('initializeLanguage fails')),
    ]),
  prepareFirstScreen: () => void withHomePage(({ prepareHomePage }) => prepareHomePage()),
  awaitFirstScreen: () => withHomePage(({ awaitFirstRow }) => awaitFirstRow()),
  loadAllTexts: () => loadAllTexts().catch(logAs('loadAllTexts fails')),
  changeLanguage: (to) => changeLanguage({ to }).catch(logAs('changeLanguage fails')),
};
