// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import { pass, playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { act, render } from '../../../testing/render';
import { parsePageAddress, SourcePlayer } from './SourcePlayer';
import { SourceContext, SourceRegistry } from './SourceRegistry';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

async function setUp() {
  const stage = setUpOnDemand();
  await stage.start(playable(new TitleObject('film')));
  const registry = new SourceRegistry();
  const hideFrame = vi.fn();
  const { container } = render(
    <SourceContext value={registry}>
      <SourcePlayer player={stage.player} url="https://quiz.example/game" hideFrame={hideFrame} />
    </SourceContext>,
  );
  const page = container.querySelector('iframe')?.contentWindow as Window;
  const told = vi.spyOn(page, 'postMessage').mockImplementation(() => {});
  const say = async (message: unknown, from: Partial<MessageEventInit> = {}) => {
    const data = typeof message === 'string' ? message : JSON.stringify(message);
    const facts = { data, source: page, origin: 'https://quiz.example', ...from };
    await act(() => void window.dispatchEvent(new MessageEvent('message', facts)));
    await act(() => pass(100));
  };
  const toldOf = (method: string) => told.mock.calls.filter(([text]) => String(text).includes(`"${method}"`));
  const getPlayRate = () => stage.player.getParameters().playRate;
  return { ...stage, registry, hideFrame, say, told, toldOf, getPlayRate };
}

it('tells the page once of a pause by the remote control, and of none that the page asked for', async () => {
  const { player, say, toldOf, getPlayRate } = await setUp();
  await act(() => player.changeParameters({ playRate: 0 }));
  await act(() => pass(3000));
  expect(toldOf('pause')).toEqual([['{"method":"pause"}', 'https://quiz.example']]);
  expect(toldOf('setCurrentTime').length, 'a position that stands still').toBeLessThan(2);

  await say({ method: 'play' });
  expect(getPlayRate()).toBe(1);
  await say({ method: 'pause' });
  expect(getPlayRate()).toBe(0);
  expect([toldOf('pause').length, toldOf('play').length]).toEqual([1, 0]);
});

it.each([
  { who: 'another window', from: { source: window } },
  { who: 'another site in the same frame', from: { origin: 'https://evil.example' } },
])('does nothing for $who', async ({ from }) => {
  const { say, hideFrame, getPlayRate } = await setUp();
  await say({ method: 'pause' }, from);
  await say({ method: 'click' }, from);
  expect([getPlayRate(), hideFrame.mock.calls.length]).toEqual([1, 0]);
});

it('shows what the application has registered, and passes over whatever makes no sense', async () => {
  const { registry, say, told, hideFrame } = await setUp();
  const component = { show: vi.fn(), hide: vi.fn() };
  registry.register('offer', component);
  expect(told).toHaveBeenCalledWith({ eventName: 'register', id: 'offer' }, 'https://quiz.example');
  for (const message of ['null', '[]', '7', '{', { method: 'show', id: 'constructor', url: 'x' }, { method: 'hide' }]) {
    await say(message);
  }
  await say({ method: 'show', id: 'offer' });
  expect([component.show, component.hide].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  await say({ method: 'show', id: 'offer', url: 'https://quiz.example/offer' });
  expect(component.show).toHaveBeenCalledWith({ url: 'https://quiz.example/offer' });
  await say({ method: 'click' });
  expect(hideFrame).toHaveBeenCalled();
});

it.each([
  ['https://a.example/', 'https://a.example/?appId=my%20app'],
  ['https://a.example/?x=1#top', 'https://a.example/?x=1&appId=my%20app#top'],
  ['javascript:alert(1)', undefined],
  ['data:text/html,x', undefined],
  ['game.html', undefined],
])('makes of the address %s the page %s', (url, page) => {
  expect(parsePageAddress(url, { appId: 'my app', none: undefined })?.href).toBe(page);
});
