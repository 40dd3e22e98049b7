import { expect, it } from 'vitest';
import { orderStates as english } from '../../i18n/resources/en/orders';
import { loadEveryText } from '../../i18n/resources/furtherLanguages';
import { orderStates as hebrew } from '../../i18n/resources/he/orders';
import { availableLanguages } from '../../i18n/translationLoader';
import { labelTitles } from './orderStates';

it.each([
  ['English', english],
  ['Hebrew', hebrew],
])('a phone has a letter of its own for each state in %s', (_, texts) => {
  const letters = Object.values(labelTitles).map((key) => texts[key.replace('filter.', '') as keyof typeof texts][0]);
  expect(new Set(letters).size).toBe(letters.length);
});

it.each(availableLanguages.filter((language) => !['en', 'he'].includes(language)))(
  'in "%s" the two red states have a letter of their own',
  async (language) => {
    const { filter } = await loadEveryText(language);
    expect(filter?.failed?.[0]).not.toBe(filter?.paymentFailed?.[0]);
  },
);
