import { expect, it } from 'vitest';
import { createDelegatedPromise } from './delegatedPromise';
import { CodeLoadError } from './errors';
import { MWErrorType } from './errorTypes';
import { LaterWork } from './LaterWork';
import { laterCode } from './loadCode';

function setUp() {
  const heard: string[] = [];
  const arrival = createDelegatedPromise();
  const work = new LaterWork(
    laterCode(() => arrival.promise),
    () => ({ say: (word: string) => heard.push(word) }),
  );
  const say = (word: string) => work.run((speaker) => speaker.say(word));
  return { work, say, heard, arrive: arrival.delegate.resolve };
}

it('does what was asked in its order, before its code came and after', async () => {
  const { work, say, heard, arrive } = setUp();
  await work.tell((speaker) => speaker.say('nothing to change yet'));
  const first = say('first');
  void work.tell((speaker) => speaker.say('second'));
  arrive();
  const third = say('third');
  await first;
  void say('fourth');
  expect(heard).toEqual(['first', 'second', 'third', 'fourth']);
  await third;
});

it('does nothing for a viewer who has signed out meanwhile', async () => {
  const { work, say, heard, arrive } = setUp();
  const asked = say('too late');
  work.end();
  arrive();
  await expect(asked).rejects.toMatchObject({ type: MWErrorType.OperationCanceled });
  expect([heard, work.current]).toEqual([[], undefined]);
});

it('asks for its code again after a failure', async () => {
  let tries = 0;
  const load = laterCode(async () => {
    if (++tries === 1) throw new TypeError('Failed to fetch');
    return 'code';
  });
  await expect(load()).rejects.toBeInstanceOf(CodeLoadError);
  expect([await load(), await load(), tries]).toEqual(['code', 'code', 2]);
});
