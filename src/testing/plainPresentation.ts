import type { Presentation } from '../shell/presentation';

/** For a root without an interface: nothing is drawn, and nothing is waited for. */
export const plainPresentation: Presentation = {
  connect: () => () => {},
  initialize: async () => {},
  changeLanguage: async () => {},
  loadAllTexts: async () => {},
  prepareFirstScreen: () => {},
  awaitFirstScreen: async () => {},
};
