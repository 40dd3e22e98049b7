import { runInNewContext } from 'node:vm';
import { expect, it } from 'vitest';
import { failure } from '../../../testing/failure';
import { prepareRegistrationPage, readRegistrationOutcome } from './registrationPage';

it.each([
  ["finishRegistration('dana')", { kind: 'registered', userName: 'dana' }],
  ['finishRegistration()', { kind: 'registered', userName: '' }],
  ['cancelRegistration()', { kind: 'cancelled' }],
  ['guestMode()', { kind: 'guest' }],
])('hears of the page’s call %s', (call, outcome) => {
  const sent: string[] = [];
  const window = { sendToApplication: (text: string) => sent.push(text) };
  const { script } = prepareRegistrationPage('https://example.com');
  runInNewContext(`${script} window.kelvora.${call}`, { window });
  expect(sent.map(readRegistrationOutcome)).toEqual([outcome]);
});

it('takes an account over a guest, and nothing that the page’s functions would not send', () => {
  expect(readRegistrationOutcome('{"userName":"","guestMode":true}')).toEqual({ kind: 'registered', userName: '' });
  for (const message of ['null', 'hello', '{"userName":{}}']) {
    expect(() => readRegistrationOutcome(message)).toThrow(expect.objectContaining(failure('ParsingError')));
  }
});

it('gives the page exactly the hash of its address, and runs none of it', () => {
  const hash = "a'b\\c\\';window.isTaken=true;//\u2028\n";
  const window = { location: { hash: '' } };
  const { address, script } = prepareRegistrationPage(`https://example.com/new#${hash}#rest`, true);
  runInNewContext(script, { window });
  expect([address, window]).toMatchObject(['https://example.com/new', { location: { hash } }]);
  expect(window).not.toHaveProperty('isTaken');
});
