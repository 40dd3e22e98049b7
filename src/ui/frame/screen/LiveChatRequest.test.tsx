// @vitest-environment jsdom
import { expect, onTestFinished, test, vi } from 'vitest';
import { advance, render } from '../../../testing/render';
import { ScreenFocusContext } from '../../foundation/navigation/useIsScreenFocused';
import { LiveChatRequest } from './LiveChatRequest';

interface Screen {
  readonly isOffered: boolean;
  readonly isNested?: boolean;
  readonly isCovered?: boolean;
}

const draw = (screens: readonly Screen[]) =>
  screens.map(({ isOffered, isNested = false, isCovered = false }, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the screens keep their places
    <ScreenFocusContext key={index} value={!isCovered}>
      <LiveChatRequest isOffered={isOffered} isNested={isNested} />
    </ScreenFocusContext>
  ));

test('the chat follows the innermost screen in sight, once for each change of screens', async () => {
  vi.useFakeTimers();
  const calls: string[] = [];
  Object.assign(window, { LiveChatWidget: { call: (command: string) => calls.push(command) } });
  onTestFinished(() => void Reflect.deleteProperty(window, 'LiveChatWidget'));
  const { rerender } = render(draw([{ isOffered: true }]));
  const see = async (...screens: Screen[]) => {
    rerender(draw(screens));
    await advance(100);
    return calls.splice(0);
  };

  expect(await see({ isOffered: true })).toEqual(['minimize']);
  expect(await see({ isOffered: true, isCovered: true }, { isOffered: false })).toEqual(['hide']);
  expect(await see({ isOffered: true }, { isOffered: false, isCovered: true })).toEqual(['minimize']);
  expect(await see({ isOffered: false, isNested: true }, { isOffered: true })).toEqual(['hide']);
  expect(await see({ isOffered: false }, { isOffered: true })).toEqual(['hide']);
  expect(await see()).toEqual(['hide']);
});
