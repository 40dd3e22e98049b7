/*
 * Builds the JSON of the login page and the welcome page, and gives undefined for any other slug.
 * Both take their words from the constants here by the language of the request, and share one list
 * of pictures whose addresses start from the deployment's origin.
 */
import type { Deployment } from '../deployment';
import type { Language } from '../language';
import { text } from '../language';
import { ORIGINAL_SIZES, pictureSourceUrl } from '../pictures/pictureSource';
import { LOGIN_PAGE, WELCOME_PAGE } from './slugs';

interface PageRequest {
  readonly language: Language;
  readonly deployment: Pick<Deployment, 'origin'>;
}

const HELP = {
  title: text('Need help?', 'צריכים עזרה?'),
  body: text('<p>Call us, day and night.</p>', '<p>התקשרו אלינו, ביום ובלילה.</p>'),
};
const WELCOME = {
  header: text('Good to see you', 'טוב שבאתם'),
  body: text(
    '<p>Sixty channels, and films for every evening. <a href="https://corandel.example/">What is in it for you</a></p>',
    '<p>שישים ערוצים, וסרטים לכל ערב. <a href="https://corandel.example/">מה יש בשבילכם</a></p>',
  ),
};

/** What a viewer may read before signing in. */
export function findSignInPageJson(slug: string, { language, deployment }: PageRequest): object | undefined {
  // Made before the slug is looked at, since both pages carry the same pictures.
  const images = imagesJson(deployment.origin);
  // For components that have all they need in their data.
  const none = { type: 'none' };
  if (slug === LOGIN_PAGE) {
    // Clients look for the help by the name of its place, and read only the place of the first component.
    const placeholder = 'forgot-credentials';
    // The reference is the text itself, not the slug of another page.
    const help = { type: 'content', references: [HELP.body[language]] };
    return {
      slug,
      components: [
        { placeholder, type: 'text-box', title: HELP.title[language], data: {}, dataSource: help },
        { placeholder, type: 'external-login', data: { images }, dataSource: none },
      ],
    };
  }
  if (slug !== WELCOME_PAGE) return undefined;
  const data = {
    header: WELCOME.header[language],
    richTextDescription: WELCOME.body[language],
    qrCodeUri: 'https://corandel.example/',
    images,
  };
  return { slug, components: [{ placeholder: 'main', type: 'welcome-page', data, dataSource: none }] };
}

/**
 * Four uses, but two shapes: the mobile and the upright tablet get the square, the tablet on its
 * side and the big screen the still.
 */
function imagesJson(origin: string): object[] {
  const draw = (type: string, kind: 'poster' | 'square' | 'still') => {
    const url = pictureSourceUrl(origin, { kind, seed: 'welcome', genre: 'travel', title: '' });
    // The size is looked up by the same kind as the address, so that the two agree.
    return { type, url, ...ORIGINAL_SIZES[kind] };
  };
  return [
    draw('background-mobile', 'square'),
    draw('background-tablet-vertical', 'square'),
    draw('background-tablet-horizontal', 'still'),
    draw('background-big-screen', 'still'),
  ];
}
