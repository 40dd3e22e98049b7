import { expect, it, vi } from 'vitest';
import type { NetworkState } from '../network';
import { createBrowserNetwork } from './browserNetwork';

it('tells of another connection and of each return, but not of another speed', () => {
  const window = new EventTarget();
  const connection = Object.assign(new EventTarget(), { type: 'wifi' });
  const navigator = { connection, onLine: true };
  vi.stubGlobal('window', window);
  vi.stubGlobal('navigator', navigator);
  const told: NetworkState['type'][] = [];
  createBrowserNetwork().addEventListener(({ type }) => told.push(type));
  const change = (type: string) => {
    connection.type = type;
    connection.dispatchEvent(new Event('change'));
  };

  for (const type of ['wifi', 'cellular', 'cellular']) change(type);
  expect(told).toEqual(['cellular']);

  navigator.onLine = false;
  window.dispatchEvent(new Event('offline'));
  change('none');
  navigator.onLine = true;
  change('cellular');
  // A page that slept hears of both only once the network is back.
  for (const name of ['offline', 'online']) window.dispatchEvent(new Event(name));
  expect(told).toEqual(['cellular', 'none', 'cellular', 'cellular', 'cellular']);
});
