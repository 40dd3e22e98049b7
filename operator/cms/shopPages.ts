/*
 * Turns a slug into the JSON of a page with a single component, its text taken from a fixed map in
 * the language asked for. The map also gives the component's type, which decides where the text
 * goes: a "content" carries it in its data, a "text-box" has empty data and refers to it through
 * its data source.
 */
import type { ComponentType } from '../../src/cms/componentTypes';
import type { Language, Text } from '../language';
import { text } from '../language';
import { OXXO_TERMS_PAGE, PURCHASE_MESSAGE_PAGE, PURCHASE_TERMS_PAGE } from './slugs';

const TERMS_LINK = 'https://corandel.example/terms';

/** One text each. Clients look for it in the first place that has a name. */
const PAGES = new Map<string, { type: `${ComponentType}`; body: Text }>([
  [
    PURCHASE_TERMS_PAGE,
    {
      type: 'text-box',
      body: text(
        `<p class="ql-align-center">You can watch as soon as you have paid. By paying you accept our <a href="${TERMS_LINK}">terms of sale</a>.</p>`,
        `<p class="ql-align-center">אפשר לצפות מיד לאחר התשלום. התשלום מהווה הסכמה ל<a href="${TERMS_LINK}">תנאי המכירה</a> שלנו.</p>`,
      ),
    },
  ],
  [
    OXXO_TERMS_PAGE,
    {
      type: 'text-box',
      body: text(
        '<p class="ql-align-center">You can pay at any till, and watch once it has been paid.</p>',
        '<p class="ql-align-center">אפשר לשלם בכל קופה, ואפשר יהיה לצפות לאחר התשלום.</p>',
      ),
    },
  ],
  [
    PURCHASE_MESSAGE_PAGE,
    {
      type: 'content',
      body: text(
        '<p>Call us on <a href="tel:5550100">555 0100</a> to buy this.</p>',
        '<p>כדי לרכוש, התקשרו אלינו: <a href="tel:5550100">5550100</a>.</p>',
      ),
    },
  ],
]);

export function findShopPageJson(slug: string, language: Language): object | undefined {
  const page = PAGES.get(slug);
  // A slug that is no key of the map gives undefined, not an empty page.
  if (!page) return undefined;
  const { type, body } = page;
  // From here on this name means the chosen string and hides the imported function that built the
  // pairs.
  const text = body[language];
  // Of these there is only the older form.
  const content =
    type === 'content' ? { data: text } : { data: {}, dataSource: { type: 'content', references: [text] } };
  return { slug, components: [{ placeholder: 'main', type, ...content }] };
}
