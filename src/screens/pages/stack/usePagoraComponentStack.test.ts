// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { ComponentType } from '../../../cms/componentTypes';
import type { MenuLink } from '../../../cms/Menu';
import { LinkType } from '../../../cms/Menu';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { delay } from '../../../core/timers';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { componentOf, pageOf } from '../../../testing/pageRecords';
import { advance, renderHook } from '../../../testing/render';
import type { PagoraComponentStackOptions } from './usePagoraComponentStack';
import { usePagoraComponentStack } from './usePagoraComponentStack';

const outage = new MWError(MWErrorType.NetworkNoConnection);
const grid = componentOf('all', ComponentType.Grid);

async function getPage({ slug }: MenuLink) {
  await delay(slug === 'slow' ? 500 : 100);
  if (slug === 'down') throw outage;
  if (slug !== 'grid') return pageOf([componentOf(slug)]);
  return pageOf([componentOf('hero', ComponentType.HeroBanner, { allowBackgroundPlayback: false }), grid]);
}

function showPage(slug: string, options?: Partial<PagoraComponentStackOptions>) {
  const linkTo = (next?: string) => ({ link: next ? { type: LinkType.PAGE, slug: next } : undefined });
  const { result, rerender } = renderHook(({ link }) => usePagoraComponentStack({ tag: 'Test', link, ...options }), {
    initialProps: linkTo(slug),
  });
  return { result, follow: (next?: string) => rerender(linkTo(next)) };
}

beforeEach(() => {
  vi.useFakeTimers();
  bindFakeMiddleware({ cms: { getPage }, configuration: { isTilePlaybackEnabled: false } });
});

it('shows the newest link, whichever answer comes last, and fetches until that one has come', async () => {
  const { result, follow } = showPage('quick');
  follow('slow');
  await advance(200);
  expect(result.current).toMatchObject({ fetching: true, components: [] });
  follow('newest');
  await advance(1000);
  expect(result.current).toMatchObject({ fetching: false, components: [{ title: 'newest' }] });
});

it('keeps the rows when the next page fails, and has none without a link', async () => {
  const { result, follow } = showPage('first');
  await advance(100);
  follow('down');
  await advance(100);
  expect(result.current).toMatchObject({ fetching: false, error: outage, components: [{ title: 'first' }] });
  follow();
  expect([result.current.components, result.current.error]).toEqual([[], undefined]);
});

it('tells the screen of the fetch, the grid and the hero banner’s wish, each once', async () => {
  const told: unknown[] = [];
  showPage('grid', {
    onFetchingStarted: () => told.push('started'),
    onFetchingFinished: () => told.push('finished'),
    onFetchedGrid: (component) => told.push(component),
    onAllowBackgroundPlayback: (allowed) => told.push(allowed),
  });
  await advance(1000);
  expect(told).toEqual(['started', false, grid, 'finished']);
});
