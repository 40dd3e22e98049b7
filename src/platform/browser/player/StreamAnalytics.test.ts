import { expect, it, onTestFinished, vi } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { browserYoubora } from '../browserYoubora';
import { StreamAnalytics } from './StreamAnalytics';

const WHERE_TO = JSON.stringify({ q: { h: 'analytics.test', c: 'code', pt: 5, i: { bt: 30, exp: 300 } } });

/** The library's own way out. */
function noteRequests(): string[] {
  const requests: string[] = [];
  class NotingRequest {
    readonly response = WHERE_TO;
    private onLoad = () => {};
    addEventListener(name: string, listener: () => void) {
      if (name === 'load') this.onLoad = listener;
    }
    open(_method: string, url: string) {
      requests.push(decodeURIComponent(url));
    }
    send() {
      this.onLoad();
    }
  }
  vi.stubGlobal('XMLHttpRequest', NotingRequest);
  vi.stubGlobal('location', { origin: '' });
  onTestFinished(() => void vi.unstubAllGlobals());
  return requests;
}

async function signIn(username: string) {
  await browserYoubora.initialize({ accountCode: 'corandel', appName: '', appVersion: '', enabled: true, username });
  await browserYoubora.startAnalytics();
}

it('leaves nothing of a viewer to the session of the next one', async () => {
  const requests = noteRequests();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  await signIn('noa');
  const customDimensions = [{ dimension: 5, value: 'noa@mail.test' }];
  new StreamAnalytics('https://stream.test/film', { customDimensions }).end();
  expect(requests.join()).toContain('noa@mail.test');
  await browserYoubora.uninitalize();
  requests.length = 0;
  vi.advanceTimersByTime(2 * HOUR_MS);
  await signIn('dan');
  expect(requests.join()).toContain('username=dan');
  expect(requests.join()).not.toContain('noa');
});
