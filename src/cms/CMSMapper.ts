import { t } from '../i18n/i18n';
import type { Menu } from './Menu';
import { defaultHomePageLink, HOME_SCREEN } from './Menu';

export const CMSMapper = {
  /** The main menu for an operator who has none in the content service, in the language of this moment. */
  getMainMenu(): Menu {
    const home: Menu = {
      title: t('cms.home'),
      slug: 'home',
      screen: HOME_SCREEN,
      items: [],
      link: defaultHomePageLink,
      isAdult: false,
    };
    return { title: t('cms.mainMenu'), slug: 'zorvan-main-menu', screen: '', items: [home], isAdult: false };
  },
};
