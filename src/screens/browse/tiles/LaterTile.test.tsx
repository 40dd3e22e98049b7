// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { MediaObject } from '../../../model/media/MediaObject';
import { SportMetadata, TeamObject } from '../../../model/media/metadata';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { game, liveEventOf } from '../../../testing/mediaRecords';
import { render } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { SwimlaneItemType } from '../data/Swimlane';
import { TileMarks } from '../info/TileIcons';
import { NowContext } from '../now';
import { LaterTile } from './LaterTile';

beforeEach(() => bindFakeModelContext());

function setUp(media: MediaObject, nowMs = 150_000) {
  const liveEventStatusUpdater = { usesApi: false, addListener: () => {}, removeListener: () => {} };
  bindFakePlatform();
  bindFakeModelContext({ nowMs: () => nowMs, liveEventStatusUpdater, configuration: { liveEventLiveTimeWindow: 0 } });
  bindServices({
    catalog: serviceWith({ getPictureUrl: () => '' }),
    customer: serviceWith({}),
    pvr: serviceWith({}),
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM' },
  });
  media.isBlocked = () => false;
  const hide = vi.fn();
  // One element, as in a row: only what follows the clock is drawn again.
  const tile = <LaterTile index={0} itemType={SwimlaneItemType.Default} media={media} hide={hide} />;
  const draw = () => <NowContext value={nowMs}>{tile}</NowContext>;
  const { container, rerender } = render(draw());
  const beatAt = (ms: number) => {
    nowMs = ms;
    rerender(draw());
  };
  return { container, hide, beatAt };
}

test('a live event that ends on the screen asks once to be hidden, and can no longer be pressed', () => {
  const liveEvent = liveEventOf();
  const { container, hide, beatAt } = setUp(liveEvent);
  expect(container.querySelector('button')).not.toBeNull();
  beatAt(201_000);
  beatAt(231_000);
  expect(hide.mock.calls).toEqual([[liveEvent]]);
  expect(container.querySelector('button')).toBeNull();
});

test('a game shows its home team first, under the name of the competition', () => {
  const teams = [new TeamObject({ name: 'Guests', isHome: false }), new TeamObject({ name: 'Hosts', isHome: true })];
  const event = Object.assign(game(), {
    metadata: Object.assign(new SportMetadata(), { teams, competitionName: 'Cup' }),
  });
  const { container } = setUp(liveEventOf({ event }));
  expect([...container.querySelectorAll('.tile-team-name')].map(({ textContent }) => textContent)).toEqual([
    'Hosts',
    'Guests',
  ]);
  expect(container.querySelector('.tile-title')?.textContent).toBe('Cup');
});

test.each([
  { itemType: SwimlaneItemType.Default, onPicture: ['tag_tv'] },
  { itemType: SwimlaneItemType.Tall, onPicture: ['tag_livebroadcastnow', 'tag_tv'] },
])('of a live event, a tile that is $itemType has $onPicture on its picture', ({ itemType, onPicture }) => {
  const metadata = Object.assign(new SportMetadata(), { tags: [{ code: '', name: 'TV+' }] });
  const liveEvent = liveEventOf({ isLive: true, metadata });
  setUp(liveEvent);
  const { container } = render(<TileMarks media={liveEvent} itemType={itemType} />);
  const tags = [...container.querySelectorAll<HTMLElement>('.media-tag')];
  const above = tags.filter((tag) => tag.closest('.tile-tags') !== null);
  expect(above.map(({ dataset }) => dataset.testid)).toEqual(onPicture);
  expect(tags).toHaveLength(2);
});
