// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { mw } from '../../core/mw';
import { createAsyncIteratorFromArray } from '../../core/pages';
import { loadAllTexts } from '../../i18n/translationLoader';
import type { MediaObject } from '../../model/media/MediaObject';
import { SportEventType } from '../../model/media/mediaTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { game, liveEventOf } from '../../testing/mediaRecords';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, screen, waitFor } from '../../testing/render';
import type { CollectionProps } from '../browse/collection/collectionView';
import { SportEventGridScreen } from './SportEventGridScreen';

const component = { title: 'Fixtures', dataSource: { type: 'filter', filters: [{}] } };

vi.mock('../browse/collection/Collection', () => ({
  Collection: ({ items, hide }: CollectionProps<MediaObject>) =>
    items.map((item) => (
      <button key={item.id} type="button" onClick={() => hide?.(item)}>
        {item.id}
      </button>
    )),
}));

let nowMs = 150_000;

function matchOf(id: string, teamType: string) {
  const event = game(SportEventType.LiveEvent);
  Object.assign(event.metadata, { teamType });
  return liveEventOf({ id, event });
}

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  bindFakeModelContext({ nowMs: () => nowMs });
  await speakEnglish();
  await loadAllTexts();
});

async function press(name: string): Promise<void> {
  const button = (await screen.findAllByRole('button', { name })).at(-1) as Element;
  await act(async () => void fireEvent.click(button));
}

const shown = () => screen.queryAllByText(/^match/).map(({ textContent }) => textContent);

it('shows the matches of the teams and days that the viewer wants until they end, and leads back where there are none', async () => {
  const matches = [matchOf('match of men', 'Men'), game(), matchOf('match of women', 'Women')];
  const getContent = (_: unknown, { filterParameters }: { filterParameters: Record<string, string> }) => {
    const [from, to] = Object.values(filterParameters)[0]?.split(',') ?? [];
    return createAsyncIteratorFromArray(from === to ? [] : matches);
  };
  Object.assign(mw, {
    catalog: { getContent },
    configuration: { dateFormat: 'D.M.YYYY' },
    inactivityMonitor: { setFocusedRouteName() {} },
  });
  renderWithModals(<SportEventGridScreen />, { component });
  await waitFor(() => expect(shown()).toEqual(['match of men', 'match of women']));

  await press('All teams');
  await press('Women');
  expect(shown()).toEqual(['match of women']);

  await press('Any date');
  await press('Close');
  expect(shown()).toEqual(['match of women']);

  await press('Any date');
  fireEvent.click(await screen.findByRole('button', { pressed: true }));
  await press('Show all matches');
  await waitFor(() => expect(shown()).toEqual(['match of men', 'match of women']));

  nowMs = 250_000;
  await press('match of women');
  expect(shown()).toEqual([]);
  expect(screen.getByText('No matches on these days')).toBeTruthy();
});
