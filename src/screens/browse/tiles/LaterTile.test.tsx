// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { LiveEventFields } from '../../../model/media/LiveEventObject';
import { SportMetadata, TeamObject } from '../../../model/media/metadata';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { game, liveEventOf } from '../../../testing/mediaRecords';
import { render } from '../../../testing/render';
import { SwimlaneItemType } from '../data/Swimlane';
import { NowContext } from '../now';
import { LaterTile } from './LaterTile';

function setUp(fields: Partial<LiveEventFields> = {}) {
  let nowMs = 150_000;
  const liveEventStatusUpdater = { usesApi: false, addListener: () => {}, removeListener: () => {} };
  bindFakePlatform();
  bindFakeModelContext({ nowMs: () => nowMs, liveEventStatusUpdater, configuration: { liveEventLiveTimeWindow: 0 } });
  bindFakeMiddleware({
    catalog: { getPictureUrl: () => '' },
    configuration: { isPellagon: () => false, timeFormat: 'HH:mm' },
  });
  const liveEvent = Object.assign(liveEventOf(fields), { isBlocked: () => false });
  const hide = vi.fn();
  const draw = () => (
    <NowContext value={nowMs}>
      <LaterTile index={0} itemType={SwimlaneItemType.Default} media={liveEvent} hide={hide} />
    </NowContext>
  );
  const { container, rerender } = render(draw());
  const beatAt = (ms: number) => {
    nowMs = ms;
    rerender(draw());
  };
  return { container, hide, liveEvent, beatAt };
}

test('a live event that ends on the screen asks once to be hidden, and can no longer be pressed', () => {
  const { container, hide, liveEvent, beatAt } = setUp();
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
  const { container } = setUp({ event });
  expect([...container.querySelectorAll('.tile-team-name')].map(({ textContent }) => textContent)).toEqual([
    'Hosts',
    'Guests',
  ]);
  expect(container.querySelector('.tile-title')?.textContent).toBe('Cup');
});
