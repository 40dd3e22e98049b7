// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { browserTagManager } from './browserTagManager';

it('names the account with its own event alone', () => {
  browserTagManager.initialize('GTM-TEST');
  browserTagManager.sendGTMEvent('navigation', { route: 'home' });
  browserTagManager.sendGTMEvent('registrationComplete', { orderValue: 10, userId: 'account-1' });
  browserTagManager.sendGTMEvent('loginAfterRegistrationSuccessful');

  const { dataLayer = [] } = window as Window & { dataLayer?: { event?: string }[] };
  // As the tags see it: each push is laid over those before it.
  const seen = dataLayer.flatMap((push, index) =>
    push.event ? [Object.assign({}, ...dataLayer.slice(0, index + 1))] : [],
  );
  // The push that takes the account's keys back has no event, so it makes no entry of its own in
  // seen. Its undefined values first show in the entry of the login that follows. The route stays,
  // because only the keys pushed together with a userId are reset.
  expect(seen.slice(-2)).toEqual([
    expect.objectContaining({ event: 'registrationComplete', orderValue: 10, userId: 'account-1', route: 'home' }),
    expect.objectContaining({ orderValue: undefined, userId: undefined, route: 'home' }),
  ]);
});
