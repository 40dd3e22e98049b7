// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { advance, render, screen } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { PlaybackWait } from './PlaybackWait';

beforeEach(() => void vi.useFakeTimers());

const wait = async (hasPicture: boolean, waitedMs: number) => {
  const { container, rerender } = render(<PlaybackWait isWaiting hasPicture={hasPicture} />);
  await advance(waitedMs);
  const isTold = container.childElementCount > 0;
  rerender(<PlaybackWait isWaiting={false} hasPicture />);
  return [isTold, container.childElementCount > 0];
};

it.each([
  { what: 'a first picture that is late', hasPicture: false, waitedMs: 600, isTold: true },
  { what: 'a short stall', hasPicture: true, waitedMs: 1500, isTold: false },
  { what: 'a long stall', hasPicture: true, waitedMs: 2500, isTold: true },
])('tells of $what: $isTold', async ({ hasPicture, waitedMs, isTold }) => {
  bindServices({ networkConnectionManager: serviceWith({ networkConnected: true }) });
  expect(await wait(hasPicture, waitedMs)).toEqual([isTold, false]);
});

it('tells at once while there is no network', () => {
  bindServices({ networkConnectionManager: serviceWith({ networkConnected: false }) });
  render(<PlaybackWait isWaiting hasPicture />);
  expect(screen.queryByTestId('spinner')).not.toBeNull();
});
