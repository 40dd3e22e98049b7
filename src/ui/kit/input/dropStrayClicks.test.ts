// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { dropStrayClicks } from './dropStrayClicks';

it('leaves the second of two quick clicks to what the first one has hit', () => {
  document.body.innerHTML = '<button id="play"><i></i><b></b></button><button id="next"></button>';
  const heard: string[] = [];
  for (const button of document.querySelectorAll('button'))
    button.addEventListener('click', () => heard.push(button.id));
  const click = (selector: string, detail: number) =>
    document.querySelector(selector)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));
  dropStrayClicks();
  click('i', 1);
  click('b', 2);
  click('#next', 3);
  click('#next', 1);
  // By a key.
  click('#play', 0);
  expect(heard).toEqual(['play', 'play', 'next', 'play']);
});
