// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { NOON_MS, setCatalogStage } from '../../../testing/catalogStage';
import { NavigationStage } from '../../../testing/NavigationStage';
import { advance, render } from '../../../testing/render';
import { ChannelDetailScreen } from './ChannelDetailScreen';

const listed = vi.hoisted(() => new Set<number>());

vi.mock('../../catalogue/CatalogueScreen', () => ({
  CatalogueScreen: ({ children }: { readonly children: ReactNode }) => children,
}));
vi.mock('./LiveNow', () => ({ LiveNow: () => null }));
vi.mock('../guides/useProgrammes', () => ({
  useProgrammes(_channels: unknown, fromMs: number) {
    listed.add(fromMs);
    return { getSlots: () => [] };
  },
}));

it('the list stays where it is for the day, and a page that is left open overnight begins anew', async () => {
  const { catalog } = setCatalogStage();
  await catalog.getAllChannels();
  render(
    <NavigationStage params={{ mediaId: 'news', contentLocation: '' }}>
      <ChannelDetailScreen />
    </NavigationStage>,
  );
  // It hears of the time with the next beat.
  const wait = async (ms: number) => {
    await advance(ms);
    await advance(MINUTE_MS);
  };
  await wait(11 * HOUR_MS);
  expect([...listed]).toEqual([NOON_MS]);
  await wait(2 * HOUR_MS);
  expect([...listed].map((ms) => new Date(ms).getDate())).toEqual([10, 11]);
});
