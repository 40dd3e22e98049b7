// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { speakEnglish } from '../../../testing/modalStage';
import { render } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { HeldSubscriptionPrice } from './HeldSubscriptionPrice';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' }, customer: serviceWith({}) });
});

const day = new Date(2030, 1, 3);

it.each([
  { when: 'without a discount', discount: undefined, told: ['€9.99', '/ month'] },
  {
    when: 'while there is one',
    discount: { discountedPrice: 7.99, discountedUntil: day, laterPrice: 9.99 },
    told: ['€9.99', '€7.99', '/ month discounted until 03/02/2030', 'Then €9.99 / month'],
  },
  {
    // The whole price is still charged, and none of it struck through.
    when: 'before one begins',
    discount: { discountedPrice: 7.99, discountedFrom: day },
    told: ['€9.99', '/ month', '€7.99 / month from 03/02/2030'],
  },
])('tells what is charged $when', ({ discount, told }) => {
  const price = { amount: 9.99, currency: 'EUR', billingPeriod: 'P1M', discount };
  const { container } = render(<HeldSubscriptionPrice price={price} />);
  const leaves = [...container.querySelectorAll('*')].filter(({ children }) => children.length === 0);
  expect(leaves.map(({ textContent }) => textContent?.trim())).toEqual(told);
});
