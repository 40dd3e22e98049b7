import { expect, it } from 'vitest';
import { ProductObject } from '../../../model/commerce/ProductObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { episodeOf } from '../../../testing/mediaRecords';
import { nameContent, nameProduct } from './describeRental';

it.each([
  ['a package', 'The three gates', 'payments.dialog.includes'],
  ['a rental that names the film', 'The salt gate for two days', ''],
  ['what goes by the film’s own name', '', ''],
])('the film that was pressed stands beside its product where that doesn’t tell it: %s', (_, name, text) => {
  const product = Object.assign(new ProductObject('7'), { name });
  const media = new TitleObject('film', 'The Salt Gate');
  expect(nameContent((key) => key, product, { media })).toBe(text);
});

it('an episode that is sold without a name of its own isn’t offered as its series', () => {
  expect(nameProduct(undefined, { media: episodeOf() })).toBe('Pilot');
});
