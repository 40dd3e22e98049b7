import { expect, test } from 'vitest';
import { BackHandler } from './ZorvanBackHandler';

test('Back goes from the newest listener to the oldest, and stops at the one that takes it', () => {
  const handler = new BackHandler();
  const asked: string[] = [];
  const listener = (name: string, takes: boolean) => () => asked.push(name) > 0 && takes;
  const screen = listener('screen', true);
  handler.addEventListener(listener('root', false));
  const removeScreen = handler.addEventListener(screen);
  handler.addEventListener(listener('overlay', false));
  handler.addEventListener(screen);

  expect([handler.handleBack(), asked.splice(0)]).toEqual([true, ['overlay', 'screen']]);
  removeScreen();
  expect([handler.handleBack(), asked]).toEqual([false, ['overlay', 'root']]);
});

test('a listener that an earlier one has removed is not asked', () => {
  const handler = new BackHandler();
  const remove = handler.addEventListener(() => true);
  handler.addEventListener(() => {
    remove();
    return false;
  });
  expect(handler.handleBack()).toBe(false);
});
