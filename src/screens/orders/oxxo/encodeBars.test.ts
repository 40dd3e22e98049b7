import { expect, it } from 'vitest';
import { encodeBars } from './encodeBars';

function readModules(text: string): string {
  const bars = encodeBars(text);
  const modules = Array.from({ length: bars?.width ?? 0 }, () => '0');
  for (const [, start, length] of bars?.path.matchAll(/M(\d+) 0h(\d+)/g) ?? []) {
    modules.fill('1', Number(start), Number(start) + Number(length));
  }
  return modules.join('');
}

it('draws digits in pairs, with their checksum', () => {
  const signs = ['11010011100', '10110011100', '10001011000', '10010011110', '1100011101011'];
  expect(readModules('1234')).toBe(signs.join(''));
});

it.each(['', '12é4', '١٢'])('leaves "%s" to the text below', (text) => {
  expect(encodeBars(text)).toBeUndefined();
});
