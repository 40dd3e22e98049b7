import type { CmsEndpoints } from '../../src/backoffice/core/content/contentEndpoints';
import type { Deployment } from '../deployment';
import type { Language } from '../language';
import { LANGUAGES } from '../language';
import { pictureSourceUrl } from '../pictures/pictureSource';
import type { Reply } from '../reply';
import type { EndpointMatch, Handlers } from '../server/endpointRouting';
import { callHandler } from '../server/endpointRouting';
import { jsonReply, orNotFound } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { languageOf } from '../server/request';
import { CONSENTS } from './consents';
import { findFeedbackPageJson } from './feedbackPages';
import { findMenuJson } from './menus';
import { findPageJson } from './pages';
import { remoteDefinition } from './remoteDefinition';
import { Styling } from './Styling';
import { findShopPageJson } from './shopPages';
import { findSignInPageJson } from './signInPages';
import { TRANSLATIONS } from './translations';

const AVATAR_COUNT = 12;

interface Context {
  readonly deployment: Deployment;
  readonly styling: Styling;
  readonly language: Language;
}

const HANDLERS: Handlers<typeof CmsEndpoints, Context> = {
  getConfig: ({ deployment }) => ({ configuration: JSON.stringify(remoteDefinition(deployment)) }),
  getStyling: ({ styling }, { name, version }) => orNotFound(styling.findJson(name, version), 'styling'),
  getMenu: ({ language, deployment }, { slug }) => orNotFound(findMenuJson(slug, language, deployment), 'menu'),
  getPage: (request, { slug }) =>
    orNotFound(
      findPageJson(slug, request) ??
        findSignInPageJson(slug, request) ??
        findShopPageJson(slug, request.language) ??
        findFeedbackPageJson(slug, request.language),
      'page',
    ),
  getAvailableUILanguages: () => LANGUAGES.map((code) => ({ code })),
  getDefaultUILanguage: () => ({ language: LANGUAGES[0] }),
  getTranslations: () => TRANSLATIONS,
  getConsentList: ({ language }) =>
    CONSENTS.map(({ title, shortDescription, consent, ...entry }) => ({
      ...entry,
      title: title[language],
      shortDescription: shortDescription[language],
      consent: consent[language],
    })),
  getAvatars: ({ deployment }) => avatarsOf(deployment),
  getAvatarById({ deployment }, { avatarId }) {
    const avatar = avatarsOf(deployment).find(({ id, isDefault }) =>
      avatarId === 'default' ? isDefault : id === avatarId,
    );
    return orNotFound(avatar, 'avatar');
  },
};

/** Read without signing in. */
export class ContentService {
  readonly styling = new Styling();

  constructor(private readonly deployment: Deployment) {}

  answer(match: EndpointMatch<typeof CmsEndpoints>, request: OperatorRequest): Reply {
    const { deployment, styling } = this;
    return jsonReply(callHandler(HANDLERS, match, { deployment, styling, language: languageOf(request) }));
  }
}

function avatarsOf({ origin }: Deployment) {
  return Array.from({ length: AVATAR_COUNT }, (_, index) => {
    const id = `avatar-${index + 1}`;
    return { id, url: pictureSourceUrl(origin, { kind: 'avatar', seed: id, genre: 'family' }), isDefault: index === 0 };
  });
}
