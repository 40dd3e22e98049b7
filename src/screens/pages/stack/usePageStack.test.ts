// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { ComponentType } from '../../../cms/componentTypes';
import type { MenuLink } from '../../../cms/Menu';
import { LinkType } from '../../../cms/Menu';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { delay } from '../../../core/timers';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { NavigationStage } from '../../../testing/NavigationStage';
import { componentOf, pageOf } from '../../../testing/pageRecords';
import { advance, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import type { PageOptions } from './usePageStack';
import { usePageStack } from './usePageStack';

const outage = new MWError(MWErrorType.NetworkNoConnection);
const hero = componentOf('hero', ComponentType.HeroBanner);
const grid = componentOf('all', ComponentType.Grid);

async function getPage({ slug }: MenuLink) {
  await delay(slug === 'slow' ? 500 : 100);
  if (slug === 'down') throw outage;
  return pageOf(slug === 'grid' ? [hero, grid] : [componentOf(slug)]);
}

function showPage(slug: string | undefined, rules?: Partial<PageOptions>) {
  const linkTo = (next?: string) => ({ link: next ? { type: LinkType.PAGE, slug: next } : undefined });
  const { result, rerender } = renderHook(
    ({ link }) => usePageStack({ tag: 'Test', link, onMediaPress: () => {}, ...rules }),
    { initialProps: linkTo(slug), wrapper: NavigationStage },
  );
  const describe = () => {
    const { status, rows } = result.current;
    return status.kind === 'rows' ? rows.map(({ swimlane }) => swimlane.title).join(' ') : status.kind;
  };
  return { result, describe, follow: (next?: string) => rerender(linkTo(next)) };
}

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
  const getContent = () => createAsyncIteratorFromArray([new TitleObject('a')]);
  bindServices({
    catalog: serviceWith({ getContent }),
    customer: serviceWith({}),
    configuration: { isPellagon: () => false },
  });
  Object.assign(mw, { cms: { getPage }, language: { uiLanguage: 'en' } });
});

it('waits for a link, and shows the newest one, whichever answer comes last', async () => {
  const { describe, follow } = showPage(undefined);
  await advance(1000);
  expect(describe()).toBe('fetching');
  follow('slow');
  await advance(100);
  follow('newest');
  await advance(100);
  expect(describe()).toBe('newest');
  await advance(1000);
  expect(describe()).toBe('newest');
});

it('shows no rows of another page under a link that fails', async () => {
  const { describe, follow } = showPage('first');
  await advance(100);
  follow('down');
  expect(describe()).toBe('fetching');
  await advance(100);
  expect(describe()).toBe('failed');
});

it.each([
  { drawsGrids: true, status: { kind: 'grid', component: grid } },
  { drawsGrids: false, status: { kind: 'rows', swimlanes: [{ title: 'all' }] } },
])('hands the banners over, and a page of one grid where drawsGrids is $drawsGrids', async ({ drawsGrids, status }) => {
  const { result } = showPage('grid', { drawsGrids });
  await advance(100);
  expect(result.current).toMatchObject({ banners: [hero], status });
});
