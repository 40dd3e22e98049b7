// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { render } from '../../../testing/render';
import { Drawing } from './Drawing';

it('has the height that is asked for, whatever size the drawing names itself', () => {
  const { container } = render(<Drawing svg='<svg width="240" height="90" viewBox="0 0 240 90"/>' height={10} />);
  expect(getComputedStyle(container.querySelector('svg') as Element)).toMatchObject({ width: 'auto', height: '10px' });
});

it('keeps the colours of a drawing apart from those of another one on the page', () => {
  const svg =
    '<svg viewBox="0 0 1 1"><linearGradient id="a"/><g id=\'b\' fill="url(#a)"/><use href="#b" fill="url(\'#a\')"/></svg>';
  const { container } = render(
    <>
      <Drawing svg={svg} height={10} />
      <Drawing svg={svg} height={20} />
    </>,
  );
  const ids = [...container.querySelectorAll('[id]')].map(({ id }) => id);
  expect(new Set(ids).size).toBe(4);
  const references = [...container.querySelectorAll('g, use')].map(
    (element) => `${element.getAttribute('fill')} ${element.getAttribute('href') ?? ''}`,
  );
  const [a, b, secondA, secondB] = ids;
  expect(references).toEqual([
    `url(#${a}) `,
    `url('#${a}') #${b}`,
    `url(#${secondA}) `,
    `url('#${secondA}') #${secondB}`,
  ]);
});
