import { mw } from '../core/mw';

/** Says which language the back office and the content service are asked in. It outlives a sign-out. */
export class Language {
  private chosenLanguage: string | undefined;

  get uiLanguage(): string {
    return this.chosenLanguage || mw.configuration.defaultUILanguage || mw.configuration.uiLanguages[0] || '';
  }

  /** A language that the operator doesn't offer is ignored. */
  set uiLanguage(language: string) {
    if (language && mw.configuration.uiLanguages.includes(language)) this.chosenLanguage = language;
  }
}
