// @vitest-environment jsdom
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { bindFakePlatform } from '../fake/fakePlatform';
import { configureAppViewport } from './configureAppViewport';

it("gives the page the screen's size", () => {
  bindFakePlatform();
  // The real page is read, because configureAppViewport only changes an element with the id
  // appViewport and merely logs where there is none. A page that lost it would fail here.
  const page = new DOMParser().parseFromString(readFileSync('index.html', 'utf8'), 'text/html');
  document.head.replaceWith(page.head);
  configureAppViewport();
  expect(document.querySelector<HTMLMetaElement>('meta[name=viewport]')?.content).toBe(
    'width=1920, height=1080, initial-scale=1, shrink-to-fit=no, maximum-scale=1',
  );
});
